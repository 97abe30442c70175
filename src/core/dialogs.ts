import { shallowRef } from 'vue'
import { nextPaint } from '@/platform/screen'

/** Toasts, dialogs, lists of actions and the wait for something. `app/messages/` shows them, over whatever page there is. */

interface ToastOptions {
  icon?: 'none' | 'success'
  duration?: number
}

interface Toast extends Required<ToastOptions> {
  key: number
  message: string
}

export interface DialogOptions {
  title?: string
  content?: string
  confirmText: string
  /** Without it there is nothing to choose, only to confirm. */
  cancelText?: string
  /** For what can't be undone. */
  danger?: boolean
  /** Neither Escape nor the way back closes it, only one of its buttons. */
  lasting?: boolean
}

export interface TextField {
  /** What stands there at first. */
  value?: string
  placeholder: string
  /** For passwords; the user can still look at what was typed. */
  masked?: boolean
  /** What the phone may fill in, as "current-password". */
  autocomplete?: string
  /** Says what is wrong with a text; one that is wrong can't be confirmed. */
  check?: (text: string) => string | undefined
}

type DialogAnswer = 'confirmed' | 'cancelled'

/** What each kind of message shows, and what it is answered with; null when the user leaves it. */
interface Kinds {
  dialog: [options: DialogOptions & { field?: TextField }, answer: string]
  actions: [options: { name: string; actions: readonly string[]; cancelText: string }, answer: number]
  wait: [options: { message: string; end: Promise<void> }, answer: never]
}

interface Message<Kind extends keyof Kinds = keyof Kinds> {
  key: number
  kind: Kind
  options: Kinds[Kind][0]
  answer: (answer: Kinds[Kind][1] | null) => void
}

let count = 0
export const toast = shallowRef<Toast>()
/** The topmost last. */
export const messages = shallowRef<readonly Message[]>([])

export function dropMessage(key: number) {
  messages.value = messages.value.filter((message) => message.key !== key)
}

function ask<Kind extends keyof Kinds>(kind: Kind, options: Kinds[Kind][0]) {
  return new Promise<Kinds[Kind][1] | null>((answer) => {
    messages.value = [...messages.value, { key: count++, kind, options, answer } as Message]
  })
}

/** A few words that go by themselves. New ones take the place of the last; the same ones only stay longer. */
export function showToast(message: string, { icon = 'none', duration = 1500 }: ToastOptions = {}) {
  const key = toast.value?.message === message ? toast.value.key : count++
  toast.value = { key, message, icon, duration }
}

export async function showDialog(options: DialogOptions): Promise<DialogAnswer> {
  return (await ask('dialog', options)) === null ? 'cancelled' : 'confirmed'
}

/** Lets the user write a line, as it was typed; null when he leaves it. */
export const askForText = (options: DialogOptions & TextField) => ask('dialog', { ...options, field: options })

/** Lets the user choose one of a few actions, by its place in the list; null when he leaves it. The sheet's name is only heard: what was tapped has just said it. */
export const showActionSheet = (name: string, actions: readonly string[], cancelText: string) => ask('actions', { name, actions, cancelText })

/** Covers the screen while something is under way, from the next paint on; call the result when it is over. */
export async function showLoading(message: string): Promise<() => void> {
  let end = () => {}
  void ask('wait', { message, end: new Promise((resolve) => (end = resolve)) })
  await nextPaint()
  return end
}
