export type NetworkType = 'wifi' | 'ethernet' | '5g' | '4g' | '3g' | '2g' | 'none' | 'unknown'

interface Connection extends EventTarget {
  type?: string
  effectiveType?: string
}

const connection = () => (navigator as { connection?: Connection }).connection

/** The kind of connection. A browser that is online and tells no more counts as a good one. */
export function networkType(): NetworkType {
  if (!navigator.onLine) return 'none'
  const effective = connection()?.effectiveType
  if (effective === 'slow-2g') return '2g'
  return effective === '2g' || effective === '3g' ? effective : 'wifi'
}

export function onNetworkChange(listener: (type: NetworkType) => void): () => void {
  const hear = () => listener(networkType())
  const sources: (EventTarget | undefined)[] = [window, connection()]
  window.addEventListener('online', hear)
  window.addEventListener('offline', hear)
  connection()?.addEventListener('change', hear)
  return () => {
    for (const event of ['online', 'offline', 'change']) sources.forEach((source) => source?.removeEventListener(event, hear))
  }
}
