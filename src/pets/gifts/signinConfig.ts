import type { Prize } from './prizes'

interface SigninDayReward extends Prize {
  readonly day: number
  readonly title: string
  readonly desc?: string
  readonly icon: string
  /** What the day brings beside qiYun. */
  readonly extraDesc?: string
}

/** The gift of the first seven days. Other languages have its words under `dataShop.signin`. */
export const SIGNIN_CONFIG: { readonly rewards: readonly SigninDayReward[] } = {
  rewards: [
    { day: 1, qiYun: 30, title: '初入道途', desc: '道心初立，气运相随', icon: '✨' },
    { day: 2, qiYun: 40, title: '渐入佳境', desc: '修行渐深，灵气充盈', icon: '🌿' },
    { day: 3, qiYun: 50, title: '主角登场', desc: '天生自带光环，走到哪都C位', icon: '🖼️', extraDesc: '+专属头像框', avatarFrame: { id: 'signin_daomen', name: '主角光环' } },
    { day: 4, qiYun: 60, title: '精进不休', desc: '勤修不辍，道业日增', icon: '💪' },
    { day: 5, qiYun: 80, title: '小有所成', desc: '根基稳固，灵光乍现', icon: '⚡' },
    { day: 6, qiYun: 100, title: '大道可期', desc: '六日精诚，只差一步', icon: '🔥' },
    { day: 7, qiYun: 520, title: '混沌归一，修士大成', icon: '🏅', extraDesc: '「混沌修士」称号\n团团本源真身', titleName: '混沌修士', mascotSpecialForm: 'tuan' },
  ],
}
