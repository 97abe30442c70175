import type { FrameId } from '../frames/userAvatarFrames'

/** The rings of an avatar frame. Widths in 750ths of the screen, sizes in percent of the picture, times in seconds. */
interface FrameLook {
  color: string
  width: number
  /** How long the border takes to swell and sink. */
  pulse: number
  /** The thin ring over the picture: its size, one turn, one turn of the arc that runs along it. */
  over: readonly [size: number, turn: number, arc: number]
  /** The ring behind the picture: its size, and one turn, negative where it turns back. */
  behind: readonly [size: number, turn: number]
}

export const FRAME_LOOKS: Readonly<Record<FrameId, FrameLook>> = {
  signin_daomen: { color: 'rgb(255 215 0 / 60%)', width: 4, pulse: 3, over: [112, 12, 0], behind: [124, 4] },
  realm_gold_core: { color: '#FFD700', width: 5, pulse: 3, over: [108, 9, 2.5], behind: [116, -20] },
  realm_nascent: { color: '#D2691E', width: 5, pulse: 4, over: [107, 7, 3], behind: [115, -24] },
  realm_spirit: { color: '#DC143C', width: 6, pulse: 2.5, over: [106, 6, 2], behind: [114, -18] },
  realm_tribulation: { color: '#9370DB', width: 6, pulse: 1.8, over: [106, 5, 1.4], behind: [114, 14] },
  realm_mahayana: { color: '#FF6347', width: 6, pulse: 2.2, over: [105, 5, 2.2], behind: [113, -16] },
  realm_celestial: { color: '#87CEEB', width: 6, pulse: 4, over: [105, 10, 3.5], behind: [114, 28] },
  realm_true: { color: '#00CED1', width: 7, pulse: 3, over: [104, 8, 2.8], behind: [112, 22] },
  realm_mystic: { color: '#9932CC', width: 8, pulse: 3.5, over: [104, 7, 2.4], behind: [112, 20] },
  realm_golden: { color: '#FFD700', width: 8, pulse: 2.2, over: [103, 6, 1.8], behind: [112, 16] },
  realm_daluo: { color: '#FF1493', width: 8, pulse: 1.8, over: [103, 5, 1.8], behind: [112, 14] },
  realm_quasi_sage: { color: '#E6E6FA', width: 10, pulse: 1.8, over: [102, 5, 1.4], behind: [110, 12] },
  realm_sage: { color: '#FFD700', width: 10, pulse: 1.5, over: [102, 4, 1.4], behind: [112, 10] },
  ach_anniversary: { color: '#FF6B9D', width: 8, pulse: 1.8, over: [104, 8, 2.8], behind: [114, -18] },
  ach_ultimate_set: { color: '#FF4757', width: 10, pulse: 1.5, over: [103, 4, 1.4], behind: [112, 10] },
}

export const findFrameLook = (id: string) => (Object.hasOwn(FRAME_LOOKS, id) ? FRAME_LOOKS[id as FrameId] : undefined)
