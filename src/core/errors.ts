import { showDialog, showToast } from './dialogs'
import { t } from './i18n'
import { createModuleLogger } from './logger'

type ErrorSeverity = 'low' | 'medium' | 'high' | 'critical'

/** What went wrong, and the text under `utilsAuth` that says so to the user. */
const FRIENDLY = {
  NETWORK_ERROR: 'networkConnectionFailed',
  TIMEOUT_ERROR: 'requestTimeout',
  VALIDATION_ERROR: 'invalidInput',
  NOT_FOUND_ERROR: 'notFound',
  STORAGE_ERROR: 'storageFailed',
  CALCULATION_ERROR: 'calculationFailed',
  PERMISSION_ERROR: 'permissionDenied',
  AUTH_ERROR: 'authFailed',
} as const

export class AppError extends Error {
  override readonly name = 'AppError'
  readonly timestamp = new Date().toISOString()

  constructor(
    readonly type: string,
    message: string,
    readonly details: Record<string, unknown> = {},
    readonly severity: ErrorSeverity = 'medium',
  ) {
    super(message)
  }
}

const logger = createModuleLogger('ErrorHandler')

function severityOf(message: string): ErrorSeverity {
  if (/critical|fatal/i.test(message)) return 'critical'
  return /error|failed/i.test(message) ? 'high' : 'medium'
}

function toAppError(error: unknown): AppError {
  if (error instanceof AppError) return error
  const message = (error instanceof Error ? error.message : typeof error === 'string' ? error : '') || t('utilsAuth.unknownError', null, '未知错误')
  const appError = new AppError('SYSTEM_ERROR', message, {}, severityOf(message))
  if (error instanceof Error) appError.stack = error.stack
  return appError
}

export function friendlyMessage(type: string): string {
  const key = Object.hasOwn(FRIENDLY, type) ? FRIENDLY[type as keyof typeof FRIENDLY] : 'operationFailed'
  return t(`utilsAuth.${key}`, null, '操作失败，请稍后重试')
}

type Context = string | Record<string, unknown>

/** Takes any failure and logs it. For what the user has neither asked for nor sees. */
export function logError(failure: unknown, context?: Context): AppError {
  const error = toAppError(failure)
  const facts = { type: error.type, context, stack: error.stack }
  if (error.severity === 'low') logger.warn(error.message, facts)
  else logger.error(error.message, facts)
  return error
}

/** Takes any failure: logs it, and tells the user when it is grave enough. Never throws. */
export function handleError(failure: unknown, context?: Context): AppError {
  const error = logError(failure, context)
  if (error.severity === 'high') showToast(friendlyMessage(error.type), { duration: 2500 })
  if (error.severity === 'critical') {
    void showDialog({
      title: t('utilsAuth.modalTitle', null, '操作失败'),
      content: friendlyMessage(error.type),
      confirmText: t('common.confirm', null, '确定'),
    })
  }
  return error
}
