/** The AI's instructions by their English name. A prompt answer is something else, and so is a job with prompts. */
export const ITS_PROMPT = /(?:\b(?:my|your|system|role)|[你我]的)\s*prompt\b(?!\s(?:action|answer|attention|decision|help|payment|reply|response|return)\b)/i
