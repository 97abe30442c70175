// What the first page needs. The build puts these texts into one file for each language, which is fetched before the app itself.

/** Texts that any page may need at any time. */
export const SHELL_TEXTS = ['app', 'common', 'utilsAuth'] as const

export const HOME_TEXTS = ['index', 'indexPage', 'liuyaoHome', 'ganzhiData'] as const

/** Where there are accounts, whoever has none begins with these. */
export const SIGN_IN_TEXTS = ['login'] as const
