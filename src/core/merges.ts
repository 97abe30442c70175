import { isRecord } from './storage'

/** Whether two values have the same JSON, in whatever order their fields stand. */
export function isSame(a: unknown, b: unknown): boolean {
  if (a === b) return true
  if (Array.isArray(a) && Array.isArray(b)) return a.length === b.length && a.every((entry, at) => isSame(entry, b[at]))
  if (!isRecord(a) || !isRecord(b)) return false
  const given = (value: Record<string, unknown>) => Object.keys(value).filter((key) => value[key] !== undefined)
  const keys = given(a)
  return keys.length === given(b).length && keys.every((key) => isSame(a[key], b[key]))
}

// ---------- Ways to join two devices' copies of something simple. Lists and texts of ours come first. ----------

/** One of each, at the place where it stands first. */
export const unite = <T>(mine: readonly T[], theirs: readonly T[]): T[] => [...new Set([...mine, ...theirs])]

/** A choice made on this device since both last agreed stays; else the other device may have made a newer one. */
export const mergeChoice = <T>(mine: T | undefined, theirs: T | undefined, synced?: T): T | undefined =>
  theirs === undefined || (mine !== undefined && mine !== synced) ? mine : theirs

/** What has once been reached on either device. */
export const mergeFlag = (mine: boolean, theirs: boolean) => mine || theirs
