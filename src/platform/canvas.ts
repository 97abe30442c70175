/** Phones draw nothing at all on a larger canvas. */
const MOST_PIXELS = 16_777_216
/** In ms. */
const PICTURE_TIMEOUT = 8000

export interface LoadedPicture {
  source: CanvasImageSource
  width: number
  height: number
}

/** How many pixels stand for one unit: as fine as the screen, as far as a phone can draw. */
function pixelRatio(width: number, height: number, wanted = globalThis.devicePixelRatio || 1): number {
  return Math.min(wanted, Math.sqrt(MOST_PIXELS / (width * height)))
}

interface Sheet {
  brush: CanvasRenderingContext2D
  toPng: () => Promise<Blob>
  /** As a text that can be stored. */
  toJpegUrl: () => string
}

/** A sheet out of sight, to be painted in units. */
export function newCanvas(width: number, height: number, ratio = pixelRatio(width, height)): Sheet {
  const canvas = document.createElement('canvas')
  canvas.width = Math.floor(width * ratio)
  canvas.height = Math.floor(height * ratio)
  const brush = canvas.getContext('2d')
  if (!brush) throw new Error('This device gives no canvas to paint on.')
  brush.scale(ratio, ratio)
  const toPng = () =>
    new Promise<Blob>((resolve, reject) => canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('The picture could not be written.'))), 'image/png'))
  return { brush, toPng, toJpegUrl: () => canvas.toDataURL('image/jpeg', 0.9) }
}

/** Undefined when there is no such picture, or it takes too long. */
export async function loadPicture(address: string): Promise<LoadedPicture | undefined> {
  const image = new Image()
  image.src = address
  const late = new Promise<never>((_resolve, reject) => setTimeout(reject, PICTURE_TIMEOUT, new Error('timeout')))
  try {
    await Promise.race([image.decode(), late])
  } catch {
    return undefined
  }
  return image.naturalWidth && image.naturalHeight ? { source: image, width: image.naturalWidth, height: image.naturalHeight } : undefined
}
