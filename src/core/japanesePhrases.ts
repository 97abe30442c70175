import { phraseFinder } from '@/platform/phraseBreaks'

/** They stay with the word behind them. */
const PREFIX = /[おご約第各毎]$/

const CLAUSE_END = /[、。！？…：・）」』]$/
const QUOTE_END = /[・）」』]$/
const KANA = /^\p{Script=Hiragana}+$/u
const PARTICLE = /^\p{Script=Han}*(?:[はがをにへもでとの]|から|まで|より|ずつ|だけ|[にでと]は|[にで]も|ことに)$/u
/** Written in kana, and yet they begin a phrase: after any word, or unless they are one of these after a particle. */
const KANA_WORD = /^(?:こと|もの|とき|ため|ところ|ほうが?|あと|どうか|ください|あなた|うち|ころ|とおり|たび|もらう|おく|おいて?|ありま|かも|かま|.っ.り)$/
const KANA_ENDING = /^(?:[うかがずたっでてとなにねのはばへめもやらりるれをん]|[でま]す|でし|まし|ませ|いま|いる|せん|ので|のに|たら|ても|ては|だけ|から|よう|しょう|って|くだ|すく|らい|では|かも|ほど|ない|なく|わら|ばかり|しか|など|こそ|さえ|より|まで|にも|でも|とも|なら|した|たとえ|つれ|もめごと|かなう|ある|あり)$/

/** Two pieces that make one word, of which the browser knows only the parts. */
const COMPOUNDS: readonly (readonly [before: RegExp, word: RegExp])[] = [
  // 真|心 and 時間|帯
  [/^\p{Script=Han}$/u, /^\p{Script=Han}/u],
  [/\p{Script=Han}$/u, /^\p{Script=Han}$/u],
  // 読み|解く and くみ|上げる
  [/^(?!少)\p{Script=Han}[いきぎしちにびみりえけげせべめれ]$/u, /^\p{Script=Han}/u],
  [/^.{0,2}[いきぎしちびみりえけげせべめれっ]$/, /^[上下込合出続切方始終直付過組返回立入替換抜]/],
  // 二つ|目 and 三か|月
  [/[つかヶ]$/, /^[目月所国]$/],
  [/[\p{Script=Katakana}ー]$/u, /^[\p{Script=Katakana}ー]{1,2}$/u],
]

/** Whether a phrase begins between two words that the browser tells apart. Particles and endings stay with their word. */
function beginsPhrase(before: string, word: string) {
  if (PREFIX.test(before)) return false
  const isKana = KANA.test(word)
  if (CLAUSE_END.test(before)) return !isKana || word.length > 2 || !QUOTE_END.test(before)
  if (isKana) return KANA_WORD.test(word) || /^[るた][おご]$/.test(before.slice(-1) + word) || (PARTICLE.test(before) && !KANA_ENDING.test(word))
  return !COMPOUNDS.some(([first, second]) => first.test(before) && second.test(word))
}

/** What is longer may not find room on a narrow line, and breaks before one of its verbs, too. */
const LONG = 7
const VERB = /^(?!(?:[でま]す|でし|まし|ませ|せん|しょう|いま|って|ので|のに|たら|ても|ては|から|まで|より|くだ|さい|ない|なく)$)\p{Script=Hiragana}{2,}$/u

export const japanesePhrases = phraseFinder('ja', (word, before, phrase) => beginsPhrase(before, word) || (phrase.length >= LONG && VERB.test(word)))
