import { onScopeDispose } from 'vue'

/** Sets something off after a while, unless it is stopped or its component goes. The first page needs no more, and so doesn't wait for a package of timers. */
export function useTimer(run: () => unknown, time: number) {
  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = () => clearTimeout(timer)
  onScopeDispose(stop)
  function start() {
    stop()
    timer = setTimeout(run, time)
  }
  return { start, stop }
}
