import type { Locale } from '@/core/locales'

export interface GuaName {
  name: string
  nameShort: string
}

/** The text of a line and its small Image. */
export interface LineText {
  text: string
  image: string
}

/** How a language names lines and puts the pieces of a hexagram's texts together. */
interface GuaForms {
  /** Bottom line first; the seventh stands for all lines together (用九, 用六). */
  yang: readonly string[]
  yin: readonly string[]
  moves: (line: string) => string
  changed: (into: GuaName) => string
  statement: (text: string) => string
  plain: string
  essence: string
  /** Comes before whatever is said of somebody who is on the road. */
  overdue: string
  classic: (text: string, original: string) => string
  classicLine: (line: LineText, original: LineText) => string
}

const HANZI_LINES = {
  yang: ['初九', '九二', '九三', '九四', '九五', '上九', '用九'],
  yin: ['初六', '六二', '六三', '六四', '六五', '上六', '用六'],
}

/** "로" follows a vowel or ㄹ, "으로" any other ending. */
function koreanInto(word: string) {
  const ending = (word.charCodeAt(word.length - 1) - 0xac00) % 28
  return ending === 0 || ending === 8 ? '로' : '으로'
}

export const GUA_FORMS: Readonly<Record<Locale, GuaForms>> = {
  'zh-CN': {
    ...HANZI_LINES,
    moves: (line) => `${line}爻动`,
    changed: ({ name }) => `变${name}。`,
    statement: (text) => `【爻辞】${text}`,
    plain: '【白话】',
    essence: '【精要】',
    overdue: '孩子、老人或病人没按时回来，现在就报警。',
    classic: (text) => text,
    classicLine: ({ text, image }) => `${text}\n象曰：${image}`,
  },
  'en-US': {
    yang: ['First Nine', 'Second Nine', 'Third Nine', 'Fourth Nine', 'Fifth Nine', 'Top Nine', 'Using Nine'],
    yin: ['First Six', 'Second Six', 'Third Six', 'Fourth Six', 'Fifth Six', 'Top Six', 'Using Six'],
    moves: (line) => `The ${line} moves`,
    changed: ({ nameShort }) => `Transforms into ${nameShort}.`,
    statement: (text) => `[Line Statement] “${text}”`,
    plain: '[In Plain Words] ',
    essence: '[Essence] ',
    overdue: 'Is a child, an elderly person or somebody who is ill overdue? Call the police now.',
    classic: (text) => text,
    classicLine: ({ text, image }) => `${text}\nThe Image says: ${image}`,
  },
  'ja-JP': {
    ...HANZI_LINES,
    moves: (line) => `${line}が動く`,
    changed: ({ name }) => `${name}に変わる。`,
    statement: (text) => `【爻辞】${text}`,
    plain: '【読み解き】',
    essence: '【要点】',
    overdue: '子ども、お年寄り、病気の人が時間に戻らないときは、今すぐ110番へ。',
    classic: (text, original) => `${original}\n【現代語訳】${text}`,
    classicLine: ({ text, image }, original) => `${original.text}\n象曰、${original.image}\n【現代語訳】${text}\n象伝に言う。${image}`,
  },
  'ko-KR': {
    yang: ['초구(初九)', '구이(九二)', '구삼(九三)', '구사(九四)', '구오(九五)', '상구(上九)', '용구(用九)'],
    yin: ['초육(初六)', '육이(六二)', '육삼(六三)', '육사(六四)', '육오(六五)', '상육(上六)', '용육(用六)'],
    moves: (line) => `${line.split('(')[0]}효가 동함`,
    changed: ({ name }) => `변${name.replace('(', '(變')}${koreanInto(name.split('(')[0]!)} 변합니다.`,
    statement: (text) => `【효사】${text}`,
    plain: '【쉬운 풀이】',
    essence: '【핵심】',
    overdue: '아이나 노인, 아픈 사람이 제때 돌아오지 않으면 지금 바로 112에 신고하세요.',
    classic: (text, original) => `${original}\n\n역문(譯文): ${text}`,
    classicLine: ({ text, image }, original) =>
      `${original.text}\n象曰：${original.image}\n\n역문(譯文): ${text}\n상전에 이르기를, ${image}`,
  },
}
