import { shallowRef } from 'vue'
import { createRouter, createWebHashHistory, isNavigationFailure, NavigationFailureType } from 'vue-router'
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

/** A page shows with all its words: they load beside its code, and both are waited for. */
const pending = new WeakMap<object, Promise<unknown>>()
let coming: readonly string[] = []
router.beforeEach((to) => {
  coming = to.meta.texts ?? []
  const texts = Promise.all([init(), loadTexts(coming)])
  texts.catch(() => {})
  pending.set(to, texts)
})
router.beforeResolve(async (to) => void (await pending.get(to)))

usePageStack(router)

/** Pages that lie open, and the one that is about to, follow a change of language. */
holdTexts(() => [...coming, ...frames.value.flatMap(({ path }) => router.resolve(`/${path}`).meta.texts ?? [])])

/** How it stands with the page that was asked for last. */
export const arrival = shallowRef<'loading' | 'done' | 'failed'>('loading')
router.beforeEach(() => void (arrival.value = 'loading'))
router.afterEach((_to, _from, failure) => {
  // Overtaken by another, which is still under way.
  if (!isNavigationFailure(failure, NavigationFailureType.cancelled)) arrival.value = 'done'
})
router.onError(() => (arrival.value = 'failed'))
