import type { Pair } from './pair'
import type { PlainMatter } from './plainMatters'

/** When the outlook changes, and what to do then. */
export type Condition = Pair<readonly [condition: string, advice: string]>

/** Matters in which safety, health or proof come before any date. */
export const plainConditions: Partial<Record<PlainMatter, readonly [Condition, Condition]>> = {
  jibing: [
    { zh: ['如果过了最有希望的那段时间还没好转', '按医生的安排去复查，不要自己改治疗方案。'],
      en: ['If there is no improvement once the most hopeful time has passed',
        'Have it rechecked as your doctor advises; don’t change the treatment yourself.'] },
    { zh: ['如果到了容易反复的那段时间', '早点去看医生，把这几天的变化如实说清楚。'],
      en: ['If the time comes when a setback is likely', 'See the doctor early, and report exactly what has changed.'] },
  ],
  guansong: [
    { zh: ['如果对方继续施压', '先问专业人士，私下什么都别答应。'],
      en: ['If the other side keeps pressing', 'Ask a professional first, and promise nothing in private.'] },
    { zh: ['如果过了最有希望的那段时间还没进展', '趁这段空当把证据补全，等下一个节点再推。'],
      en: ['If nothing has moved once the most hopeful time has passed',
        'Use the pause to complete your evidence, and wait for the next date.'] },
  ],
  guzhang: [
    { zh: ['如果换了零件还是有故障', '别再接着换，回头查接线、设置和相连的部件。'],
      en: ['If the fault remains after a part is replaced', 'Stop replacing; check the wiring, the settings and the connected parts.'] },
    { zh: ['如果到了容易出问题的那段时间', '先停机，等备件和师傅都到位再动手。'],
      en: ['If the time comes when trouble is likely', 'Stop the machine, and wait until both parts and technician are there.'] },
  ],
  shiwu: [
    { zh: ['如果过了最有希望的那段时间还没找到', '换个地方找，别只守着原来那一处。'],
      en: ['If it hasn’t turned up once the most hopeful time has passed', 'Search elsewhere, not only in the old spot.'] },
    { zh: ['如果你一直在同一处反复找', '先停下来，问问最后是谁动过这里的东西。'],
      en: ['If you keep searching the same place', 'Stop, and ask who last moved things there.'] },
  ],
  xingren: [
    { zh: ['如果过了最有希望的那段时间还没消息', '多联系几个人，先把平安确认下来。'],
      en: ['If there is no news once the most hopeful time has passed',
        'Contact more people, and make sure first of all that they are safe.'] },
    { zh: ['如果手上只有一条线索', '别把希望全放在一个渠道上，同时再找两条。'],
      en: ['If you have only one lead', 'Don’t rest every hope on it; look for two more at the same time.'] },
  ],
}
