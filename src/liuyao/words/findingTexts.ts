/*
 * Turns cards and findings of the analysis into text through say and sentence, with a finding's
 * own paragraphs taking the place of its body text.
 */
import type { LiuyaoFinding } from '../judgement/findings/finding'
import type { LineCard } from '../judgement/liuyaoAnalyzer'
import { capitalized, say, sentence } from './say'

export const cardText = ({ main }: LineCard): string => capitalized(main.map(say).join(' · '))

/**
 * Without a way the key is just two parts, as in yaoBian.title.
 */
const textOf = ({ key, way, params }: LiuyaoFinding, part: 'title' | 'body') => sentence({ key: [key, way, part].filter(Boolean).join('.'), params })

export const findingTitle = (finding: LiuyaoFinding): string => textOf(finding, 'title')
export const findingParagraphs = (finding: LiuyaoFinding): string[] => finding.paragraphs?.map(sentence) ?? [textOf(finding, 'body')]
