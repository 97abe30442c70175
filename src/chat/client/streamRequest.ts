import { on } from '@/core/eventBus'
import { t } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import { requestPieces } from '@/platform/http'

/** In ms, for the whole answer. */
const DEFAULT_TIMEOUT = 600_000
/** In ms without a sign of life. */
const DEFAULT_IDLE_TIMEOUT = 180_000
/** So long a connection may stay silent after the app has come back to the foreground. */
const RESUME_GRACE_MS = 15_000

export interface StreamError {
  /** The HTTP status; 0 when the answer never came to its end. */
  code: number
  message: string
  /** The connection failed, not the service. */
  networkError?: true
  idleTimeout?: true
}

interface StreamOptions {
  method?: 'GET' | 'POST'
  header?: Readonly<Record<string, string>>
  data?: unknown
  timeout?: number
  idleTimeout?: number
  /** Pieces come as they arrive, and may be cut within a letter. */
  onChunk?: (bytes: Uint8Array) => void
  /** The answer has ended with status 200. Else `onError` is called; one of the two, once. */
  onDone?: () => void
  onError?: (error: StreamError) => void
}

const logger = createModuleLogger('StreamRequest')

// ---------- Watchdogs ----------

/** Those of all requests under way. */
const watchdogs = new Set<ReturnType<typeof createWatchdog>>()
let isAppPaused = false

/** Barks when nothing has been heard for too long. While the app isn't seen it sleeps, for then the phone holds back what arrives. */
function createWatchdog(idleTimeout: number, bark: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let deadline = 0
  let left = 0
  let isPaused = isAppPaused

  function arm(ms: number) {
    clearTimeout(timer)
    deadline = Date.now() + ms
    timer = setTimeout(bark, ms)
  }

  const watchdog = {
    hear: () => arm(idleTimeout),
    pause() {
      if (isPaused) return
      isPaused = true
      clearTimeout(timer)
      left = Math.max(0, deadline - Date.now())
    },
    resume() {
      if (!isPaused) return
      isPaused = false
      arm(Math.min(RESUME_GRACE_MS, left || idleTimeout))
    },
    stop() {
      clearTimeout(timer)
      watchdogs.delete(watchdog)
    },
  }
  watchdogs.add(watchdog)
  return watchdog
}

function pauseStreamWatchdogs() {
  isAppPaused = true
  for (const watchdog of watchdogs) watchdog.pause()
}

function resumeStreamWatchdogs() {
  isAppPaused = false
  for (const watchdog of watchdogs) watchdog.resume()
}

on('app:hide', pauseStreamWatchdogs)
on('app:show', resumeStreamWatchdogs)

// ---------- The request ----------

const say = (key: string) => t(`aiService.${key}`)
const broken = (message: string): StreamError => ({ code: 0, message, networkError: true })

/** Sends a request whose answer arrives piece by piece. After `abort` nothing more is heard of it. */
export function streamRequest(url: string, options: StreamOptions = {}): { abort: () => void } {
  const { method = 'POST', header, data, timeout = DEFAULT_TIMEOUT, idleTimeout = 0, onChunk, onDone, onError } = options
  const connection = new AbortController()
  let isOver = false

  /** Only the first end counts. */
  function end(tell?: () => void) {
    if (isOver) return
    isOver = true
    clearTimeout(timer)
    watchdog.stop()
    tell?.()
    connection.abort()
  }
  const fail = (error: StreamError) => end(() => onError?.(error))

  const watchdog = createWatchdog(idleTimeout > 0 && idleTimeout < Infinity ? idleTimeout : DEFAULT_IDLE_TIMEOUT, () =>
    fail({ ...broken(say('streamSilent')), idleTimeout: true }),
  )
  const timer = setTimeout(() => fail(broken(say('streamTimeout'))), timeout)
  watchdog.hear()

  function hear(bytes: Uint8Array) {
    if (isOver || !bytes.length) return
    watchdog.hear()
    onChunk?.(bytes)
  }

  requestPieces(url, { method, headers: { Accept: 'text/event-stream', ...header }, body: data ?? undefined }, connection.signal, hear).then(
    (code) => (code === 200 ? end(onDone) : fail({ code, message: `HTTP ${code}` })),
    (error: unknown) => {
      if (!isOver) logger.warn('连接中断', { error: String(error) })
      fail(broken(say('networkError')))
    },
  )
  return { abort: () => end() }
}
