import { isGuideDone } from '@/components/guideRecords'
import { lastMethod } from '@/components/methodRecords'
import { type GuideStep, useGuide } from '@/components/useGuide'
import { t } from '@/core/i18n'
import { PAGES } from '@/core/pages'
import { reLaunch, switchTab } from '@/core/pageStack'

const DONE = 'liuyao_result_guide_v3'
const FLAGS = ['liuyao_result_guide_v1', 'liuyao_result_guide_v2', DONE] as const
const MEIHUA_DONE = 'meihua_result_guide_v3'
/** The guide is seen to close before the next page opens. */
const LOOK_BACK = 180

const text = (key: string) => t(`liuyaoResult.guide${key}`)
const card = (name: string): GuideStep => ({ title: text(`${name}Title`), content: text(`${name}Content`), hint: text(`${name}Hint`) })

/** The last card leads on to Meihua, unless the user has been there. */
function lastCard(): GuideStep {
  if (isGuideDone(MEIHUA_DONE)) return { ...card('Both'), actions: [{ key: 'finish_both', label: text('BothAction') }] }
  return {
    ...card('Step4'),
    actions: [
      { key: 'try_meihua', label: text('TryMeihua') },
      { key: 'stay_liuyao', label: text('StayLiuyao'), style: 'secondary' },
    ],
  }
}

/** Nobody has asked for the board that a tour tosses, and its verdict comes first on the page. */
function firstCard(isExample: boolean): GuideStep {
  const first = card('Step1')
  return isExample ? { ...first, content: `${text('SampleNote')}\n${first.content}` } : first
}

const cards = (isExample: boolean): GuideStep[] => [
  { ...firstCard(isExample), selector: '.gua-head', cardPosition: 'bottom' },
  { ...card('Step2'), selector: '.pan-board', cardPosition: 'bottom' },
  card('Step3'),
  lastCard(),
]

function openMeihua() {
  lastMethod.change(() => 'meihua')
  // The user has chosen to go; that he leaves this page meanwhile doesn't change it.
  setTimeout(() => void reLaunch(PAGES.divination, { method: 'number', fromGuide: true, crossSell: 'liuyao' }).catch(() => switchTab(PAGES.home)), LOOK_BACK)
}

/** Shows a newcomer how to read his first board, and whoever comes from another guide. */
export function useBoardGuide(isTour: boolean, onEnd: () => void) {
  const guide = useGuide({
    steps: () => cards(isTour),
    flags: FLAGS,
    onEnd,
    onAction(key) {
      guide.finish()
      if (key === 'try_meihua') openMeihua()
    },
  })
  return Object.assign(guide, { begin: () => void (isTour ? guide.open() : isGuideDone(DONE) || guide.offer()) })
}
