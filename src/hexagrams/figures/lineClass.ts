import type { Line } from '../baguaTable'
import type { Phase } from '../phases'

const CLASSES: Readonly<Record<Phase, string>> = { 木: 'phase-mu', 火: 'phase-huo', 土: 'phase-tu', 金: 'phase-jin', 水: 'phase-shui' }

/** Gives the colours of a phase to whatever piece stands in the element. */
export const phaseClass = (phase: Phase | undefined) => phase && CLASSES[phase]

/** For an element that is one line of a figure. */
export const lineClass = (line: Line, phase?: Phase) => ['yao', line ? 'yang' : 'yin', phaseClass(phase)]
