import { t } from '@/core/i18n'
import { getHighFrequencyTypes, getLowFrequencyTypes } from '@/matters/divinationTypeTable'
import { type BoardMatterId, CATEGORY_I18N, EXTRA_CATEGORIES } from '@/matters/matterTable'

const COMMON = getHighFrequencyTypes()
const OTHERS = [...getLowFrequencyTypes(), ...EXTRA_CATEGORIES]

const inWords = (matters: readonly { id: BoardMatterId; icon: string }[]) => matters.map(({ id, icon }) => ({ id, icon, name: t(`liuyaoPage.${CATEGORY_I18N[id]}`) }))

/** The matters that are asked about most, and the others. */
export const offeredMatters = () => ({ common: inWords(COMMON), others: inWords(OTHERS) })
