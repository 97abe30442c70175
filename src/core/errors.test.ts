/*
 * Sends known and unknown failures through the handlers and compares the toast with the loaded
 * texts, and the log with the number of failures.
 */
import { expect, test, vi } from 'vitest'
import { toast } from './dialogs'
import { AppError, handleError, logError } from './errors'
import { init, registerParts } from './i18n'
import utilsAuth from './texts/utilsAuth.zh-CN.json'

test('the user hears what he can do something about, and the log hears the rest', async () => {
  registerParts({ 'zh-CN': { utilsAuth } })
  await init('zh-CN')
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  const told = [new AppError('STORAGE_ERROR', 'full'), new AppError('VALIDATION_ERROR', 'no lines'), new Error('broken'), 'broken'].map((failure) => {
    handleError(failure, 'here')
    return toast.value?.message
  })
  // Only an `AppError` has a text of its own; a plain `Error` and a thrown string share the
  // general one.
  expect(told).toEqual([utilsAuth.storageFailed, utilsAuth.invalidInput, utilsAuth.operationFailed, utilsAuth.operationFailed])
  expect(log).toHaveBeenCalledTimes(4)
  const failure = new Error('broken')
  // An `Error` comes back as the same object, while anything else is wrapped in a new one.
  expect([logError(failure, 'here'), logError('torn', 'here').message]).toEqual([failure, 'torn'])
  log.mockRestore()
})
