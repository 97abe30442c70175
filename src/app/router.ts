import { createRouter, createWebHashHistory } from 'vue-router'
import { holdTexts, init, loadTexts } from '@/core/i18n'
import { frames, usePageStack } from '@/core/pageStack'
import { routes } from './routes'

declare module 'vue-router' {
  interface RouteMeta {
    title: string
    texts?: readonly string[]
    tab?: boolean
  }
}

export const router = createRouter({ history: createWebHashHistory(), routes })

usePageStack(router)

/** A page shows with all its words: they load beside its code, and both are waited for. */
const pending = new WeakMap<object, Promise<void>>()
router.beforeEach((to) => {
  const texts = init().then(() => loadTexts(to.meta.texts ?? []))
  texts.catch(() => {})
  pending.set(to, texts)
})
router.beforeResolve((to) => pending.get(to))

/** Pages that lie open follow a change of language, covered ones too. */
holdTexts(() => frames.value.flatMap(({ path }) => router.resolve(`/${path}`).meta.texts ?? []))
