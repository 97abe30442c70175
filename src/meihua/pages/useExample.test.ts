/*
 * Checks how the guide's example shares the form with the user's saved draft. One test lays it out
 * and takes it back, expecting the draft untouched; the other edits it and expects the form to
 * become the user's own.
 */
import { beforeEach, expect, test } from 'vitest'
import { effectScope, nextTick, shallowRef } from 'vue'
import { useDraft } from '@/core/useDraft'
import { useFakeStorage } from '@/platform/fakeStorage'
import { meihuaDraft } from '../meihuaDraftRecords'
import { useExample } from './useExample'

const OWN = { question: '要不要搬家', matter: '', num1: '7', num2: '21' }
const EXAMPLE = { question: '', matter: 'qiucai', num1: '3', num2: '3', method: 'number' }

// `void` keeps the result from vitest, which would run a returned function as clean-up.
beforeEach(() => void useFakeStorage({ meihua_draft: JSON.stringify(OWN) }))

function openPage({ isTour = false } = {}) {
  const isExample = shallowRef(isTour)
  // The scope owns the watchers, as no component is there to do it.
  return effectScope().run(() => {
    const form = useDraft(meihuaDraft, isExample)
    return { form, isExample, ...useExample(form, 'number', isExample) }
  })!
}

test.each([true, false])('an example stands in the form, and leaves what the user has written alone: tour %j', async (isTour) => {
  const { form, isExample, isTakenBack, layOut, takeBack } = openPage({ isTour })
  layOut()
  // Gives a delayed save the chance to happen, so that the draft is really shown to be left alone.
  await nextTick()
  expect(form).toMatchObject(EXAMPLE)
  expect(isExample.value).toBe(true)
  expect(meihuaDraft.now()).toMatchObject(OWN)
  takeBack()
  expect(form).toMatchObject(OWN)
  expect([isExample.value, isTakenBack.value]).toEqual([false, true])
})

test.each([
  ['a question', { question: '周末' }],
  ['a number', { num2: '38' }],
  ['another topic', { matter: 'jibing' }],
] as const)('with %s it is no example any more, and its numbers go', async (_what, written) => {
  // With no draft to fall back on, the fields that weren't written must end up empty: after num2
  // '38', num1 is '' and not '3'.
  meihuaDraft.forget()
  const { form, isExample, isTakenBack, layOut } = openPage({ isTour: true })
  layOut()
  Object.assign(form, written)
  const own = { question: '', matter: '', num1: '', num2: '', ...written }
  // No tick is awaited before this, because the example's watcher runs synchronously.
  expect(form).toMatchObject(own)
  expect([isExample.value, isTakenBack.value]).toEqual([false, true])
  await nextTick()
  expect(meihuaDraft.now()).toMatchObject(own)
  // From here on it is a form like any other.
  Object.assign(form, EXAMPLE)
  expect(isExample.value).toBe(false)
})
