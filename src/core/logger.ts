/**
 * Writes messages to the console under a module's name, dropping those below a minimum that all
 * loggers share. The minimum is read at each call, so `setLogLevel` also reaches loggers made
 * before it.
 */
const LOG_LEVELS = { DEBUG: 0, INFO: 1, WARN: 2, ERROR: 3 } as const
type LogLevel = keyof typeof LOG_LEVELS
type LogContext = Record<string, unknown>
type Log = (message: string, context?: LogContext) => void

const PREFIX = '[Velmora梅花六爻国学助手]'
const WRITE = { DEBUG: 'log', INFO: 'log', WARN: 'warn', ERROR: 'error' } as const

let minimum: LogLevel = 'WARN'
let verbose = false

export function setLogLevel(level: LogLevel, withContext: boolean) {
  minimum = level
  verbose = withContext
}

function log(level: LogLevel, message: string, context?: LogContext) {
  // With the minimum at WARN, which is 2, INFO with 1 is dropped and WARN itself passes.
  if (LOG_LEVELS[level] < LOG_LEVELS[minimum]) return
  const line = `${PREFIX}[${level}] ${message}`
  console[WRITE[level]](line, ...(verbose ? [new Date().toLocaleTimeString(), context ?? ''] : []))
}

export function createModuleLogger(name: string): Readonly<Record<'debug' | 'info' | 'warn' | 'error', Log>> {
  const at = (level: LogLevel): Log => (message, context) => log(level, `[${name}] ${message}`, context)
  return { debug: at('DEBUG'), info: at('INFO'), warn: at('WARN'), error: at('ERROR') }
}
