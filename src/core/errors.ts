import { showToast } from './dialogs'
import { t } from './i18n'
import { createModuleLogger } from './logger'

/** Failures that the user can do something about, and the texts under `utilsAuth` that say so. */
const FRIENDLY = {
  VALIDATION_ERROR: 'invalidInput',
  STORAGE_ERROR: 'storageFailed',
} as const

export class AppError extends Error {
  override readonly name = 'AppError'

  constructor(
    readonly type: keyof typeof FRIENDLY,
    message: string,
  ) {
    super(message)
  }
}

const logger = createModuleLogger('ErrorHandler')

export const friendlyMessage = (failure: unknown): string => t(`utilsAuth.${failure instanceof AppError ? FRIENDLY[failure.type] : 'operationFailed'}`, null, '操作失败，请稍后重试')

/** For what the user has neither asked for nor sees, and for what its page tells him itself. */
export function logError(failure: unknown, where: string): Error {
  const error = failure instanceof Error ? failure : new Error(String(failure))
  logger.error(error.message, { where, stack: error.stack })
  return error
}

/** For what the user would else wait for in vain. */
export function handleError(failure: unknown, where: string) {
  logError(failure, where)
  showToast(friendlyMessage(failure), { duration: 2500 })
}
