import { getLocale, getRawLocal, loadTexts } from '@/core/i18n'
import type { Locale } from '@/core/locales'
import { type Ear, type Heard, type Learned, listener } from './hearing'
import learned from './learned.json'

type Listen = (question: string) => Heard
const listeners = new WeakMap<Ear, Listen>()
const NOTHING: Heard = { matter: '', likely: [], danger: '', isSure: false, isChoice: false }

/** Signs that hardly a Chinese sentence does without, and no Japanese one has. */
const CHINESE = /[我你她们这哪吗呢吧么没还给让说]/

/** Whoever reads the app in one language may ask in another. */
function languageOf(question: string): Locale {
  const own = getLocale()
  if (/[\u1100-\u11ff\u3130-\u318f\uac00-\ud7af]/.test(question)) return 'ko-KR'
  if (/[\u3040-\u30ff]/.test(question)) return 'ja-JP'
  if (/\p{Script=Han}/u.test(question)) return own === 'ja-JP' && !CHINESE.test(question) ? own : 'zh-CN'
  return /[a-z]/i.test(question) ? 'en-US' : own
}

/** All that a page says follows from one question, which is heard once. */
function once(listen: Listen): Listen {
  let last: { question: string; heard: Heard } | undefined
  return (question) => {
    if (last?.question !== question) last = { question, heard: listen(question) }
    return last.heard
  }
}

/** What a question is about. In a language that isn't at hand yet it is heard as soon as that has come; templates follow by themselves. */
export function hear(question: string): Heard {
  if (!question.trim()) return NOTHING
  const locale = languageOf(question)
  const ear = getRawLocal<Ear | undefined>('hearing', undefined, locale)
  if (!ear) {
    void loadTexts(['hearing'], locale).catch(() => {})
    return NOTHING
  }
  let listen = listeners.get(ear)
  if (!listen) listeners.set(ear, (listen = once(listener(locale, ear, learned as Learned).hear)))
  return listen(question)
}
