/** What somebody fills in to get an account. */
export interface RegistrationForm {
  username: string
  email: string
  /** The six digits that came by e-mail. */
  emailCode: string
  password: string
  confirmPassword: string
  /** Upper case; may stay empty. */
  inviteCode: string
}

export type CheckedField = Exclude<keyof RegistrationForm, 'inviteCode'>

export const CODE_LENGTH = 6
export const SHORTEST_PASSWORD = 8

export const isEmail = (address: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(address)

/** As keyboards for Chinese and Japanese write it: ｍｅｉ＠ｅｘａｍｐｌｅ。ｃｏｍ. */
export const narrow = (text: string) => text.normalize('NFKC').replaceAll('。', '.').trim()

/** Whatever else stands in an e-mail comes along when a code is copied. */
export const codeIn = (text: string) => narrow(text).replace(/\D/g, '').slice(0, CODE_LENGTH)

/** The first that holds tells most about a name. */
const NAME_FAULTS = [
  [/[\u4E00-\u9FA5]/, 'usernameChinese'],
  [/^.{0,2}$/, 'usernameTooShort'],
  [/^\d+$/, 'usernameAllDigits'],
  [/[^\w.-]/, 'usernameInvalidChar'],
  [/^.{33}/, 'usernameInvalid'],
] as const

/** What is wrong with a field, by its key under `login.errors`; nothing where all is well. */
export const FAULTS: Readonly<Record<CheckedField, (form: RegistrationForm) => string | undefined>> = {
  username: ({ username }) => NAME_FAULTS.find(([pattern]) => pattern.test(username))?.[1],
  email: ({ email }) => (isEmail(email) ? undefined : 'emailFormat'),
  emailCode: ({ emailCode }) => (emailCode.length === CODE_LENGTH ? undefined : 'emailCodeFormat'),
  password: ({ password }) => (password.length >= SHORTEST_PASSWORD ? undefined : 'passwordTooShort'),
  confirmPassword: ({ password, confirmPassword }) => (confirmPassword && confirmPassword === password ? undefined : 'passwordMismatch'),
}
