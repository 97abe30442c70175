import { shallowRef, watch } from 'vue'
import { setRootClass, setSystemBarColor } from '@/platform/screen'
import { mergeChoice } from './merges'
import { storedRecord } from './records'

interface ThemeDef {
  name: string
  element: '金' | '木' | '水' | '火' | '土'
  desc: string
  /** Behind the system's bars; the words on them are dark in every theme. */
  navBg: string
  navText: string
}

export const DEFAULT_THEME = 'huoCoral'

/** The colours themselves are style variables under one class a theme. */
export const themes = {
  huoCoral: { name: '珊瑚暖红', element: '火', desc: '温暖活力 · 热情明媚', navBg: '#F8F3ED', navText: '#2C1F1B' },
  jinLight: { name: '浅色鎏金', element: '金', desc: '优雅轻奢 · 金色点缀', navBg: '#F8F4EA', navText: '#292214' },
  jinSilver: { name: '白银极简', element: '金', desc: '冷调高级 · 极致简约', navBg: '#F1F3F4', navText: '#202328' },
  shuiFresh: { name: '日系清新', element: '水', desc: '温柔治愈 · 自然舒适', navBg: '#EEF6FA', navText: '#172430' },
  shuiNordic: { name: '极简北欧', element: '水', desc: '冷静克制 · 现代简约', navBg: '#EEF2F4', navText: '#1C242B' },
  muForest: { name: '清新森系', element: '木', desc: '自然清新 · 生机盎然', navBg: '#F1F5EC', navText: '#1B261D' },
  muMint: { name: '薄荷清新', element: '木', desc: '清凉舒爽 · 活力满满', navBg: '#EEF8F4', navText: '#162722' },
  huoTraditional: { name: '国风丹韵', element: '火', desc: '朱砂温润 · 古韵绵长', navBg: '#F5EEDF', navText: '#2C2019' },
  huoLavender: { name: '薰衣草紫', element: '火', desc: '浪漫优雅 · 温柔梦幻', navBg: '#F5F2FA', navText: '#242030' },
  tuMilkTea: { name: '温柔奶茶', element: '土', desc: '温暖治愈 · 柔和舒适', navBg: '#F7F0E6', navText: '#2D1F15' },
  tuMorandi: { name: '莫兰迪艺术', element: '土', desc: '高级灰调 · 艺术质感', navBg: '#F2EEE9', navText: '#28211E' },
} as const satisfies Record<string, ThemeDef>

export type ThemeKey = keyof typeof themes

/** Those that the monthly gift gives, in the order in which they are shown. */
export const THEME_ORDER = (Object.keys(themes) as ThemeKey[]).filter((key) => key !== DEFAULT_THEME)

/** Other versions may have themes that this one lacks; their names are kept. */
const chosen = storedRecord('app_theme', {
  owner: 'account',
  ofGuests: 'new',
  replaceable: true,
  place: 'settings.theme',
  read: (stored) => (typeof stored === 'string' ? stored : undefined),
  merge: mergeChoice,
})

const current = shallowRef<ThemeKey>(DEFAULT_THEME)

export const isTheme = (key: unknown): key is ThemeKey => typeof key === 'string' && Object.hasOwn(themes, key)

export const getCurrentTheme = () => current.value

function show(key: ThemeKey) {
  current.value = key
  setRootClass('theme-', key)
  setSystemBarColor(themes[key].navBg)
}

/** Shows the theme of the last run, and from then on whatever another device or tab chooses. */
export function loadTheme() {
  watch(chosen.get, (key) => show(isTheme(key) ? key : DEFAULT_THEME), { immediate: true, flush: 'sync' })
}

export function applyTheme(key: string) {
  if (!isTheme(key)) return
  show(key)
  chosen.change(() => key)
}
