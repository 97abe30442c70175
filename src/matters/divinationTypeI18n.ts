import { getRaw, t } from '@/core/i18n'
import { getHighFrequencyTypes, getLowFrequencyTypes, type TypeRow } from './divinationTypeTable'

/** A matter's words in the language in use. In Chinese they stand in the catalogue itself. */

/** Stored readings may name a matter that this version doesn't know. */
export const matterName = ({ id, name }: { id: string; name: string }) => t(`divination.type.${id}.name`, null, name)

const inWords = (types: readonly TypeRow[]) => types.map((type) => ({ ...type, name: matterName(type) }))

/** The matters that are asked about most, and the others. */
export const offeredMatters = () => ({ common: inWords(getHighFrequencyTypes()), others: inWords(getLowFrequencyTypes()) })
export const allMatters = () => Object.values(offeredMatters()).flat()

export const matterExamples = ({ id, examples }: Pick<TypeRow, 'id' | 'examples'>) => getRaw(`divination.type.${id}.examples`, examples)

/** What a matter asks when the user leaves the question to it; only a few do. */
export const matterQuestion = ({ id, defaultQuestion }: Pick<TypeRow, 'id' | 'defaultQuestion'>) =>
  defaultQuestion ? t(`divination.type.${id}.defaultQuestion`, null, defaultQuestion) : ''
