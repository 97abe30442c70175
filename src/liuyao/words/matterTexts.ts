import { t } from '@/core/i18n'
import { getHighFrequencyTypes, getLowFrequencyTypes } from '@/matters/divinationTypeTable'
import { type BoardMatterId, CATEGORY_I18N, EXTRA_CATEGORIES } from '@/matters/matterTable'

const COMMON = getHighFrequencyTypes()
const OTHERS = [...getLowFrequencyTypes(), ...EXTRA_CATEGORIES]

interface Row {
  id: BoardMatterId
  name: string
  icon: string
}

/** In Chinese they stand in the catalogue itself. */
const inWords = ({ id, icon, name }: Row) => ({ id, icon, name: t(`liuyaoPage.${CATEGORY_I18N[id]}`, null, name) })

/** The matters that are asked about most, and the others. */
export const offeredMatters = () => ({ common: COMMON.map(inWords), others: OTHERS.map(inWords) })
export const allMatters = () => [...COMMON, ...OTHERS].map(inWords)

export const boardMatterName = (id: BoardMatterId): string => inWords([...COMMON, ...OTHERS].find((row) => row.id === id)!).name
