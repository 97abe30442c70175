import { getLocale, getRaw, getRawLocal } from '@/core/i18n'
import type { Namespace } from '@/core/namespaces'
import { OPERATOR } from '@/core/operator'
import { type Block, BOOK_FORMS, type Passage } from './bookForms'

/** The five volumes. In Chinese their spines say this, and where no other words can be had. */
export const VOLUMES = [
  { title: '卷一', subtitle: '象数易理' },
  { title: '卷二', subtitle: '体用生克' },
  { title: '卷三', subtitle: '断占总诀' },
  { title: '卷四', subtitle: '字画指迷' },
  { title: '卷五', subtitle: '拆字杂编' },
] as const

/** As it is stored: titles, and what has been written about the passages. */
interface Chapter {
  title: string
  sections: Record<string, { title: string } & Passage>
}

interface Volume {
  chapters: Record<string, Chapter>
}

interface BookSection {
  id: string
  title: string
  blocks: Block[]
}

interface BookChapter {
  id: string
  title: string
  sections: BookSection[]
}

const EDITORIAL_NOTE = 'sec_volume1_ch_volume1_preface_0'

/** What to load before a volume, counted from 1, can be shown in the language in use. */
export const textsOfVolume = (volume: number): Namespace[] => [`meihuaBook${volume}`, ...(getLocale() === 'en-US' ? [] : [`meihuaOriginal${volume}` as const])]

function withCredit(passage: Passage): Passage {
  const credit = BOOK_FORMS[getLocale()].credit(OPERATOR[getLocale()])
  const lines = (text?: string, last?: string) => last && [text, last].filter(Boolean).join('\n')
  return { original: lines(passage.original, credit.original), translation: lines(passage.translation, credit.translation) }
}

/** A volume's chapters in reading order, in the language in use; none while its texts are not loaded. */
export function chaptersOf(volume: number): BookChapter[] {
  const { chapters } = getRaw<Volume>(`meihuaBook${volume}`, { chapters: {} })
  const originals = getRawLocal<Record<string, string>>(`meihuaOriginal${volume}`, {})
  const forms = BOOK_FORMS[getLocale()]

  function blocksOf(id: string, written: Passage) {
    const passage = { ...written, original: originals[id] }
    return forms.blocks(id === EDITORIAL_NOTE ? withCredit(passage) : passage).filter(({ text }) => text)
  }

  function chapterOf(id: string, { title: name, sections }: Chapter, number: number): BookChapter {
    const title = forms.chapter(number, name)
    const entries = Object.entries(sections)
    const titleOf = (own: string, index: number) => (entries.length === 1 ? title : number ? `${index + 1}. ${own}` : own)
    return { id, title, sections: entries.map(([section, written], index) => ({ id: section, title: titleOf(written.title, index), blocks: blocksOf(section, written) })) }
  }

  /** A preface is chapter 0. */
  const first = Object.keys(chapters)[0]?.endsWith('_preface') ? 0 : 1
  return Object.entries(chapters).map(([id, chapter], index) => chapterOf(id, chapter, first + index))
}

/** Where a section stands is told by its id. 0 for one that is none of the book. */
export const volumeOf = (section: string) => Number(/^sec_volume([1-5])_/.exec(section)?.[1] ?? 0)

export const findSection = (id: string): BookSection | undefined =>
  chaptersOf(volumeOf(id))
    .flatMap(({ sections }) => sections)
    .find((section) => section.id === id)
