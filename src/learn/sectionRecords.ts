import { storedRecord } from '@/core/records'
import { isRecord, textOf } from '@/core/storage'

/** A passage of the book, as it is handed to a page of its own. */
interface HandedSection {
  /** Of the section in the book, or empty. */
  id: string
  title: string
  content: string
  /** Chinese words. */
  tags: readonly string[]
}

function readSection(stored: unknown): HandedSection | undefined {
  if (!isRecord(stored)) return undefined
  const tags = Array.isArray(stored.tags) ? stored.tags.map(textOf).filter(Boolean) : []
  return { id: textOf(stored.id), title: textOf(stored.title), content: textOf(stored.content), tags }
}

/** Stored by whoever opens the page; gone when the page closes. */
export const handedSection = storedRecord('current_meihua_section', { owner: 'device', replaceable: true, read: readSection })
