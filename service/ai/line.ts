/** The way of a stream of events to its caller, who may be gone at any time. Then nobody hears, and nothing fails. */
export function openLine(pause: (ms: number) => Promise<unknown>) {
  let way!: ReadableStreamDefaultController<Uint8Array>
  let heard = true
  let inParts = false
  const body = new ReadableStream<Uint8Array>({ start: (controller) => void (way = controller), cancel: () => void (heard = false) })

  /** What was sent before has to be out first. */
  async function end(finish: () => void) {
    await pause(50)
    if (heard) finish()
    heard = false
  }

  return {
    body,
    async send(data: unknown, event?: string) {
      const text = `${event ? `event: ${event}\n` : ''}data: ${typeof data === 'string' ? data : JSON.stringify(data)}\n\n`
      for (const part of inParts ? partsOf(text) : [new TextEncoder().encode(text)]) {
        if (inParts) await pause(5)
        if (heard) way.enqueue(part)
      }
    },
    split: () => void (inParts = true),
    hush: () => void (heard = false),
    close: () => end(() => way.close()),
    cut: () => end(() => way.error(new Error('The connection is gone.'))),
  }
}

export type Line = ReturnType<typeof openLine>

/** Cut within the first word, and within the first letter that isn't ASCII. */
function partsOf(text: string): Uint8Array[] {
  const bytes = new TextEncoder().encode(text)
  const letter = bytes.findIndex((byte) => byte > 127)
  const cuts = [0, 3, Math.max(letter + 1, 3), bytes.length]
  return cuts.slice(1).map((end, index) => bytes.subarray(cuts[index], end))
}
