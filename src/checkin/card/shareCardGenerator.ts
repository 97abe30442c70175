import { encode } from 'uqr'
import { SHARE_QR_URL } from '@/core/config'
import { createModuleLogger } from '@/core/logger'
import { pictureOf } from '@/pets/figure/forms'
import { DEFAULT_PET } from '@/pets/pet/petTable'
import { loadPicture, newCanvas } from '@/platform/canvas'
import type { DailyFortune } from '../fortune/fortuneGenerator'
import { brushOn } from './brush'
import { calculateCardHeight, CARD_WIDTH, paintCard, type QrModules, type ShareCardUserInfo } from './paintCard'

const logger = createModuleLogger('ShareCard')

/** The user's pet, else the first one; undefined when no picture can be had. */
async function loadPet(own: string) {
  for (const address of [own, pictureOf(DEFAULT_PET, 1)]) {
    const picture = await loadPicture(address)
    if (picture) return picture
    logger.warn('本地路径加载失败', { address })
  }
  return undefined
}

function qrCode(): QrModules | undefined {
  if (!SHARE_QR_URL) return undefined
  try {
    return encode(SHARE_QR_URL, { ecc: 'M', border: 0 }).data
  } catch (error) {
    logger.warn('生成分享二维码失败', { error: String(error) })
    return undefined
  }
}

/** The day's card as a PNG, with the pet whose picture lies at the address. Rejects when the device can't draw it. */
export async function drawShareCard(fortune: DailyFortune, user: ShareCardUserInfo, petPicture: string): Promise<Blob> {
  const qr = qrCode()
  const { brush, toPng } = newCanvas(CARD_WIDTH, calculateCardHeight(fortune, qr))
  paintCard(brushOn(brush), { fortune, user, pet: await loadPet(petPicture), qr })
  return toPng()
}
