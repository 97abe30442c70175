import { DI_ZHI, TIAN_GAN, type Zhi } from '@/calendar/ganzhi'
import { panFor } from '../board/castLiuyao'
import type { LiuyaoPan } from '../board/liuyaoEngine'

/** A board of six line values, bottom line first, on a day like "寅月戊寅日" in March 2026. */
export function cast(lines: string, date: string, matter: string): LiuyaoPan {
  const [month, , gan, zhi] = date as unknown as [Zhi, string, never, never]
  const calendar = {
    dayGanIdx: TIAN_GAN.indexOf(gan),
    dayZhiIdx: DI_ZHI.indexOf(zhi),
    monthZhi: month,
    yearGanIdx: 2,
    yearZhiIdx: 6,
    year: 2026,
    castCivil: { year: 2026, month: 3, day: 5 },
  }
  return panFor([...lines].map(Number), calendar, { categoryId: matter })
}
