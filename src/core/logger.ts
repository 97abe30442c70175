const LOG_LEVELS = { DEBUG: 0, INFO: 1, WARN: 2, ERROR: 3, FATAL: 4 } as const
type LogLevel = keyof typeof LOG_LEVELS
type LogContext = Record<string, unknown>

interface LogEntry {
  level: LogLevel
  message: string
  context?: LogContext
  time: number
}

interface ModuleLogger {
  debug(message: string, context?: LogContext): void
  info(message: string, context?: LogContext): void
  warn(message: string, context?: LogContext): void
  error(message: string, context?: LogContext): void
  fatal(message: string, context?: LogContext): void
  performance(label: string, milliseconds: number): void
}

const PREFIX = '[Velmora梅花六爻国学助手]'
const KEPT = 1000

const entries: LogEntry[] = []
let minimum: LogLevel = 'WARN'
let verbose = false

export function setLogLevel(level: LogLevel, withContext: boolean) {
  minimum = level
  verbose = withContext
}

/** The latest entries, oldest first, for a report of a fault. */
export function recentLogs(): readonly LogEntry[] {
  return entries
}

function log(level: LogLevel, message: string, context?: LogContext) {
  entries.push({ level, message, context, time: Date.now() })
  if (entries.length > KEPT) entries.shift()
  if (LOG_LEVELS[level] < LOG_LEVELS[minimum]) return
  const line = `${PREFIX}[${level}] ${message}`
  const write = level === 'WARN' ? console.warn : LOG_LEVELS[level] >= LOG_LEVELS.ERROR ? console.error : console.log
  if (verbose) write(line, new Date().toLocaleTimeString(), context ?? '')
  else write(line)
}

export function createModuleLogger(name: string): ModuleLogger {
  const at = (level: LogLevel) => (message: string, context?: LogContext) => log(level, `[${name}] ${message}`, context)
  const debug = at('DEBUG')
  return {
    debug,
    info: at('INFO'),
    warn: at('WARN'),
    error: at('ERROR'),
    fatal: at('FATAL'),
    performance: (label, milliseconds) => debug(`性能: ${label}`, { duration: `${milliseconds}ms` }),
  }
}
