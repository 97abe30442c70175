import { type Ref, shallowRef, watch } from 'vue'
import type { meihuaDraft } from '../meihuaDraftRecords'

type Form = ReturnType<typeof meihuaDraft.get>

const EXAMPLE: Pick<Form, 'question' | 'matter' | 'num1' | 'num2'> = { question: '', matter: 'qiucai', num1: '3', num2: '3' }
const PARTS = Object.keys(EXAMPLE) as (keyof typeof EXAMPLE)[]

/** The example that a guide lays out on the casting page. As soon as anybody touches it, the form is the user's own, with what he has written. */
export function useExample(form: Form, method: Form['method'], isExample: Ref<boolean>) {
  form.method = method
  /** Its numbers have gone, and the user has still to find some. */
  const isTakenBack = shallowRef(false)
  let isLaidOut = false

  function layOut() {
    isExample.value = true
    Object.assign(form, EXAMPLE, { method: 'number' })
    isLaidOut = true
  }

  function takeBack(written: Partial<Form> = {}) {
    isTakenBack.value = isLaidOut
    isLaidOut = false
    isExample.value = false
    Object.assign(form, { method: written.num1 === undefined && written.num2 === undefined ? method : 'number' }, written)
  }

  watch(
    () => PARTS.map((part) => form[part]),
    () => {
      if (!isLaidOut) return
      const written = PARTS.filter((part) => form[part] !== EXAMPLE[part]).map((part) => [part, form[part]])
      if (written.length) takeBack(Object.fromEntries(written))
    },
    { flush: 'sync' },
  )
  return { layOut, takeBack, isTakenBack }
}
