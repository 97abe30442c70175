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
  judgment: string
  /** The line whose words are quoted: by its name and its place, 1 to 6, and whether another one moves below it. */
  speaks: (line: string, place: number, isUpper: boolean) => string
  /** The judgment is quoted though lines move. */
  manyMove: string
  /** An old text clause by clause, what tells in one whether a thing goes well, and what stands for those left out. */
  clause: RegExp
  verdict: RegExp
  gap: string
  /** Comes before whatever is said of somebody who is on the road. */
  overdue: string
  classic: (text: string, original: string) => string
  classicLine: (line: LineText, original: LineText) => string
}

const HANZI_LINES = {
  yang: ['初九', '九二', '九三', '九四', '九五', '上九', '用九'],
  yin: ['初六', '六二', '六三', '六四', '六五', '上六', '用六'],
}

const HANZI_CLAUSES = {
  clause: /[^，、。；：！？]+[，、。；：！？]*/g,
  verdict: /[吉凶亨征咎悔吝厉厲]|不利|攸利|攸往|大川|^[元小可利不安永艰艱居女用有]*[贞貞]/,
  gap: '……',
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
    judgment: '卦辞',
    speaks: (line, _place, isUpper) => (isUpper ? `两爻动，看在上的${line}` : `动爻${line}`),
    manyMove: '动了三爻以上，看卦辞',
    ...HANZI_CLAUSES,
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
    judgment: 'The Judgment',
    speaks: (_line, place, isUpper) => (isUpper ? `Line ${place}, the upper of the two that move` : `Line ${place}, which moves`),
    manyMove: 'The Judgment, as three or more lines move',
    clause: /[^.;!?]+[.;!?]+\s*/g,
    verdict: /fortune|success|good comes|set(ting)? out|great river|advanc|blame|regret|shame|danger|holding to it|(stay|be|staying) .*true/i,
    gap: '… ',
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
    judgment: '卦辞',
    speaks: (line, _place, isUpper) => (isUpper ? `動いた二爻のうち、上の${line}` : `動爻 ${line}`),
    manyMove: '三つ以上の爻が動いたので、卦辞',
    ...HANZI_CLAUSES,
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
    judgment: '괘사',
    speaks: (line, _place, isUpper) => (isUpper ? `움직인 두 효 가운데 위의 ${line}` : `동효 ${line}`),
    manyMove: '세 효 이상 움직여 괘사를 봅니다',
    clause: /[^.!?]+[.!?]+\s*/g,
    verdict: /길하|길할|흉하|흉할|흉한|형통|이롭|이로울|길을 나서|나아가면|큰 강|허물|후회|뉘우|부끄|위태|위험|바름을 지/,
    gap: '… ',
    overdue: '아이나 노인, 아픈 사람이 제때 돌아오지 않으면 지금 바로 112에 신고하세요.',
    classic: (text, original) => `${original}\n\n역문(譯文): ${text}`,
    classicLine: ({ text, image }, original) =>
      `${original.text}\n象曰：${original.image}\n\n역문(譯文): ${text}\n상전에 이르기를, ${image}`,
  },
}
