import { shallowRef } from 'vue'

/** Few browsers tell how quick the network is. */
const connection = 'navigator' in globalThis ? (navigator as { connection?: EventTarget & { effectiveType?: string } }).connection : undefined

/** "none", as "3g", or "unknown", which says nothing against it. */
const read = () => (globalThis.navigator?.onLine === false ? 'none' : (connection?.effectiveType ?? 'unknown'))

export const networkType = shallowRef(read())

const follow = () => (networkType.value = read())
globalThis.addEventListener?.('online', follow)
globalThis.addEventListener?.('offline', follow)
connection?.addEventListener('change', follow)
