import { type TrigramName, isTrigramName } from '../baguaTable'
import { HEXAGRAMS, type HexagramFigure } from '../hexagramTable'

interface GuaOptions {
  /** King Wen number. */
  id?: string
  /** "bagua" asks for a trigram, by its Chinese name. */
  type?: string
  name?: string
}

/** What the address of the detail page asks for, or the text under `guaDetail.errors` that says what is wrong with it. */
type GuaRequest = { hexagram: HexagramFigure } | { trigram: TrigramName } | { error: 'nameMissing' | 'idInvalid' | 'optionsMissing' | 'notFound' }

export function readGuaRequest({ id, type, name }: GuaOptions): GuaRequest {
  if (type === 'bagua') {
    if (!name) return { error: 'nameMissing' }
    return isTrigramName(name) ? { trigram: name } : { error: 'notFound' }
  }
  if (!id) return { error: 'optionsMissing' }
  const hexagram = HEXAGRAMS[Number.parseInt(id) - 1]
  return hexagram ? { hexagram } : { error: 'idInvalid' }
}
