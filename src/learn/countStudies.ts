/** What achievements ask for. The game's rules come with the first thing that they count, so that no page waits for them. */
const rules = () => import('@/pets/achievements/achievementTracker')

/** A hexagram that was opened from the list, by its number. */
export const countHexagram = (id: number) => void rules().then(({ recordGuaStudied }) => recordGuaStudied(id))

export const countGuide = () => void rules().then(({ recordGuideRead }) => recordGuideRead('four_pillars', true))

export const countTime = (seconds: number) => void rules().then(({ recordStudyTime }) => recordStudyTime(seconds))
