/**
 * Reads a stream of events as far as it has come. The service writes them its own way: every "data:" line is a whole document,
 * and an event's name holds until an empty line.
 */
export function createEventParser(onData: (data: string, event: string) => void) {
  let unfinished = ''
  let event = ''

  function read(line: string) {
    if (!line) event = ''
    else if (line.startsWith('event:')) event = line.slice(6).trim()
    else if (line.startsWith('data:')) onData(line.slice(5).trim(), event)
  }

  return (text: string) => {
    const lines = (unfinished + text).split('\n')
    unfinished = lines.pop()!
    for (const line of lines) read(line.trim())
  }
}
