import { storedRecord } from '@/core/records'
import { isRecord, textOf } from '@/core/storage'
import type { Draft } from '@/core/useDraft'
import { isMatter, type MatterId } from '@/matters/divinationTypeTable'
import { CAST_METHODS, type CastInputs, dateFault, tidyNumber } from './castMeihua'

/** The casting form as it is being filled in. */
interface MeihuaDraft extends CastInputs, Draft {
  question: string
  /** Empty when none is chosen. */
  matter: MatterId | ''
}

const placeOf = (value: unknown, last: number) => (Number.isInteger(value) && Number(value) > 0 && Number(value) <= last ? Number(value) : 0)

function read(stored: unknown): MeihuaDraft {
  // Earlier versions kept the example of a guide here, too.
  const own = isRecord(stored) && stored.isExample !== true ? stored : {}
  const date = textOf(own.date)
  return {
    question: textOf(own.question),
    matter: isMatter(own.matter) ? own.matter : '',
    method: CAST_METHODS.find((method) => method === own.method) ?? 'time',
    num1: tidyNumber(textOf(own.num1)).text,
    num2: tidyNumber(textOf(own.num2)).text,
    date: dateFault(date) ? '' : date,
    time: /^\d\d:\d\d$/.exec(textOf(own.time))?.[0] ?? '',
    shangGua: placeOf(own.shangGua, 8),
    xiaGua: placeOf(own.xiaGua, 8),
    dongYao: placeOf(own.dongYao, 6),
    writtenAt: Number(own.writtenAt) || undefined,
  }
}

/** Nobody else who signs in on this device reads the question. */
export const meihuaDraft = storedRecord('meihua_draft', { owner: 'account', ofGuests: 'any', replaceable: true, read })
