import type { Wording } from '@/chance/wording'
import type { Namespace } from '@/core/namespaces'
import { counselOf } from '@/hexagrams/counsel'
import { textsOfCounsel } from '@/hexagrams/guaTexts'
import { hexagramByName } from '@/hexagrams/hexagramTable'
import { type Asked, firstWordsOn, textsOfWay, wayFor } from './firstWords'

/** A cast of either method: the main hexagram by its Chinese name, and its moving lines from 1 to 6. */
interface Cast {
  name: string
  moving: readonly number[]
}

/** The answer where nobody knows the topic, or where no verdict answers: how to go about it, never how it will go. */
export function answerToAnything(topic: string, asked: Asked, { name, moving }: Cast, wording: Wording) {
  const first = firstWordsOn('', asked, wording)
  const way = wayFor(topic, asked)
  if (way) {
    const texts = textsOfWay(way)
    const { place, begun } = wording.first(way, texts.map(({ sentence }) => sentence))
    return { first, begun, ...texts[place]! }
  }
  const counsel = counselOf(name, moving)
  if (!counsel) return { first, sentence: '' }
  const { place, begun } = wording.first(`counsel ${name}`, counsel.says)
  const sentence = counsel.says[place]!
  // Old words of danger and misfortune are no company for somebody who may be in danger.
  return first ? { first, sentence, begun } : { first, sentence, begun, old: counsel.old, why: counsel.means }
}

/** What to load before. */
export function textsForAnything(topic: string, asked: Asked, name: string): readonly Namespace[] {
  const figure = hexagramByName(name)
  return figure && !wayFor(topic, asked) ? textsOfCounsel(figure.guaCode) : []
}
