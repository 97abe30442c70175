import { onPhone } from './phone'

interface SystemInfo {
  platform: 'android' | 'ios' | 'web'
  userAgent: string
  /** Gigabytes of memory and number of processor cores, where the browser tells them. */
  memory?: number
  cores?: number
}

/** The language that the phone or the browser is set to, as it names it. */
export function systemLanguage(): string {
  return navigator.language || ''
}

export function systemInfo(): SystemInfo {
  const { userAgent, hardwareConcurrency } = navigator
  const platform = /Android/.test(userAgent) ? 'android' : /iPhone|iPad|iPod/.test(userAgent) ? 'ios' : 'web'
  return { platform, userAgent, memory: (navigator as { deviceMemory?: number }).deviceMemory, cores: hardwareConcurrency }
}

/** A buzz of so many milliseconds, or several with the pauses between them; nothing happens on devices that can't. */
export function vibrate(pattern: number | number[]) {
  const longest = Math.max(...[pattern].flat().filter((_, place) => place % 2 === 0))
  if (onPhone(({ buzz }) => buzz(longest))) return
  try {
    navigator.vibrate?.(pattern)
  } catch {
    // A browser may forbid it before the first tap.
  }
}
