import type { Judgement } from '../judgement'
import { type SiteNote, fangWeiOf, faultSiteOf } from '../sites'
import { type Findings, type LiuyaoFinding, eachOnce } from './finding'

/** Where the trouble sits, for matters that ask for a place. */
export function troubleSiteFindings(judgement: Judgement): Findings {
  const { categoryId, roles } = judgement
  const isIllness = categoryId === 'jibing' || categoryId === 'health'
  return [isIllness && !!roles?.忌.includes('官鬼') && illness(judgement), categoryId === 'guzhang' && fault(judgement)]
}

/** For things alone: whoever looks for a person must not look in one direction. */
export function directionFindings(judgement: Judgement): Findings {
  return [judgement.categoryId === 'shiwu' && direction(judgement)]
}

const joined = (notes: SiteNote[]) => notes.map((note) => note.text).join(' ')
const titled = (title: string, places: string) => (places ? `${title}（${places}）` : title)

/** A line is no part of a body: this tells where the old books look, and sends the reader to those who can see. */
function illness({ pan, lines }: Judgement): LiuyaoFinding {
  const ghosts = [...lines.map(({ row }) => row), ...pan.fuShen].filter(({ liuqin }) => liuqin === '官鬼')
  const places = eachOnce(ghosts.map(({ posName }) => posName))
  return {
    tendency: 'neutral',
    key: 'diseaseSite',
    params: { places },
    title: '古书从哪里看病（不是诊断）',
    body: `古书看官鬼所在的${places}。身体哪里不好，卦里看不见，检查一次才知道。`,
  }
}

function fault(judgement: Judgement): LiuyaoFinding {
  const { faults, parts, notes, faultText, partText } = faultSiteOf(judgement)
  const places = faults.map((site) => site.posName).join('、')
  return {
    tendency: 'neutral',
    key: 'faultSite',
    params: { faultText, partText, notes: joined(notes) },
    title: titled('故障定位', places),
    body: (faultText && `故障点：${faultText}。`) + (partText && `关联部件：${partText}。`) + joined(notes),
    faultSites: faults,
    faultParts: parts,
    faultNotes: notes,
  }
}

function direction(judgement: Judgement): LiuyaoFinding {
  const place = fangWeiOf(judgement)
  const { posName, half, trigram, guaDirection, branchDirection, elem, elemDirection, distance, hidden, fei } = place
  const { liuqin, zhi } = judgement.yong
  const visibility = fei
    ? `用神伏藏于${fei.liuqin}${fei.zhi}之下——物在隐蔽处、被压覆或收在器中，非显眼可得。`
    : '用神现于卦中——多在明处，寻之可见。'
  return {
    tendency: 'neutral',
    key: 'fangWei',
    params: { posName, half, trigram, guaDirection, branchDirection, elem, elemDirection, distance, hidden: hidden ? '1' : '' },
    title: '方位取象',
    body:
      `用神${liuqin}${zhi}在${posName}（${half}·${trigram}）：以卦位论在${guaDirection}（主）；以地支论在${branchDirection}；` +
      `以五行论属${elem}、在${elemDirection}。${posName}主${distance}。${visibility}（三套方位口径可能不一致，以卦位为主、余者参看）`,
    fangWei: place,
  }
}
