/** Where a picture lies under its round window. Lengths are in sides of the window. */
export interface Crop {
  /** How far the middle of the picture lies from that of the window. */
  x: number
  y: number
  /** 1 to 3; at 1 the picture is seen whole. */
  zoom: number
}

interface Size {
  width: number
  height: number
}

export const START: Crop = { x: 0, y: 0, zoom: 1 }

const between = (least: number, value: number, most: number) => Math.min(most, Math.max(least, value))

/** The picture's own shape, as large as the window holds it, times the zoom. */
function sizeIn({ width, height }: Size, zoom: number): Size {
  const longer = Math.max(width, height)
  return { width: (width / longer) * zoom, height: (height / longer) * zoom }
}

/** The middle of the window always shows some of the picture. */
function keepInSight(picture: Size, { x, y, zoom }: Crop): Crop {
  const { width, height } = sizeIn(picture, zoom)
  return { x: between(-width / 2, x, width / 2), y: between(-height / 2, y, height / 2), zoom }
}

export const moveTo = (picture: Size, crop: Crop, x: number, y: number) => keepInSight(picture, { ...crop, x, y })

export const zoomTo = (picture: Size, crop: Crop, zoom: number) => keepInSight(picture, { ...crop, zoom: between(1, zoom, 3) })

/** Where the picture is drawn on a square of this side. */
export function placeOn(side: number, picture: Size, { x, y, zoom }: Crop) {
  const { width, height } = sizeIn(picture, zoom)
  return { left: (0.5 + x - width / 2) * side, top: (0.5 + y - height / 2) * side, width: width * side, height: height * side }
}
