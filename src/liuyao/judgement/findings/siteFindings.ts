import type { Judgement } from '../judgement'
import { directionOf, faultsOf } from '../sites'
import type { Findings, LiuyaoFinding } from './finding'

/** Where the trouble sits, for matters that ask for a place. */
export function troubleSiteFindings(judgement: Judgement): Findings {
  const { categoryId, roles } = judgement
  const isIllness = categoryId === 'jibing' || categoryId === 'health'
  return [isIllness && !!roles?.忌.includes('官鬼') && illness(judgement), categoryId === 'guzhang' && fault(judgement)]
}

/** For things alone: whoever looks for a person must not look in one direction. */
export function directionFindings(judgement: Judgement): Findings {
  return [judgement.categoryId === 'shiwu' && { tendency: 'neutral', key: 'fangWei', params: directionOf(judgement) }]
}

/** A line is no part of a body: this tells where the old books look, and sends the reader to those who can see. */
function illness({ pan, lines }: Judgement): LiuyaoFinding {
  const ghosts = [...lines.map(({ row }) => row), ...pan.fuShen].filter(({ liuqin }) => liuqin === '官鬼')
  return { tendency: 'neutral', key: 'diseaseSite', params: { places: [...new Set(ghosts.map(({ posName }) => posName))] } }
}

function fault(judgement: Judgement): LiuyaoFinding {
  const { places, paragraphs } = faultsOf(judgement)
  return { tendency: 'neutral', key: 'faultSite', params: { places }, paragraphs }
}
