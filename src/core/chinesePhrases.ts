import { breakBetweenPhrases, phraseFinder } from '@/platform/phraseBreaks'

const HAN = /^\p{Script=Han}/u
const SINGLE = /^\p{Script=Han}$/u
/** Words of one character that belong to what follows: 在|家 and 新|手机. All others stay with what they follow, as in 婚恋|盘. */
const LEADS = /^[一二三四五六七八九十是在就也有不为和先要两都还把别再没会谁最又给以其从他她它你我们只等而则无或能想请让若未哪如才于与各替跟很更太可被向往对由每该将这那某大小新旧老好多少几已刚越并但却即必所非同另全半至当此]$/
/** With these a phrase ends. */
const ENDS = /^[的了着过吗呢吧啊呀么]$/
/** What is longer may find no room on a narrow line. */
const LONG = 5

/** The browser knows few compounds, and gives each character of the others as a word: 易|数 and 疾病|盘 belong together. */
export const chinesePhrases = phraseFinder('zh', (word, before, phrase, after) => {
  if (ENDS.test(word)) return false
  if (/\p{P}$/u.test(before)) return true
  // What stands before a space or a mark doesn't make it longer.
  const { length } = /[\p{L}\d]*$/u.exec(phrase)![0]
  if (length < 2) return false
  if (ENDS.test(before)) return true
  if (SINGLE.test(before) && length < LONG) return !SINGLE.test(word) && !LEADS.test(before)
  if (SINGLE.test(before)) return !SINGLE.test(word) || HAN.test(after)
  // Two of them after a longer word make one: 灵光|化虹.
  return !SINGLE.test(word) || (LEADS.test(word) ? HAN.test(after) : SINGLE.test(after) && !ENDS.test(after))
})

// Long texts break anywhere.
breakBetweenPhrases('zh', chinesePhrases, '.prose')
