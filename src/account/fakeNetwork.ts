import { vi } from 'vitest'
import { createService } from '../../service/service'
import { serviceAt } from '../../service/testing'

type Reply = (request: Request) => Response | Promise<Response>

/** The account service at the other end of `fetch`, for tests. Answers to a path can be written by hand, or held back. */
export function useService() {
  const handler = createService({ doors: true })
  const written = new Map<string, Reply>()
  const held = new Map<string, Promise<void>>()

  vi.stubGlobal('fetch', async (url: string | URL, init?: RequestInit) => {
    const request = new Request(url, init)
    const path = new URL(url).pathname
    const hold = held.get(path)
    held.delete(path)
    const answer = await (written.get(path) ?? handler)(request)
    await hold
    return answer
  })

  return {
    ...serviceAt('http://service.test'),
    /** The result gives the word back to the service. */
    write(path: string, answer: Reply): () => void {
      written.set(path, answer)
      return () => void written.delete(path)
    },

    /** The service does the next call to a path at once, but its answer arrives when the result is called. */
    holdNext(path: string): () => void {
      let release = () => {}
      held.set(path, new Promise((resolve) => (release = resolve)))
      return release
    },
  }
}
