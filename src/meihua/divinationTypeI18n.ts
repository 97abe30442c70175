import { getRaw, t } from '@/core/i18n'
import type { DivinationType } from './divinationTypes'

/** A matter's words in the language in use. In Chinese they stand in the catalogue itself. */

export const matterName = ({ id, name }: Pick<DivinationType, 'id' | 'name'>) => t(`divination.type.${id}.name`, null, name)

export const matterExamples = ({ id, examples }: Pick<DivinationType, 'id' | 'examples'>) => getRaw(`divination.type.${id}.examples`, examples)

/** What a matter asks when the user leaves the question to it; only a few do. */
export const matterQuestion = ({ id, defaultQuestion }: Pick<DivinationType, 'id' | 'defaultQuestion'>) =>
  defaultQuestion ? t(`divination.type.${id}.defaultQuestion`, null, defaultQuestion) : ''
