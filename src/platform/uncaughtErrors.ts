/** Hears of errors that nobody has caught: in timers, listeners and promises. */
export function onUncaughtError(listener: (error: unknown) => void) {
  addEventListener('error', ({ error, message }) => listener(error ?? message))
  addEventListener('unhandledrejection', ({ reason }) => listener(reason))
}
