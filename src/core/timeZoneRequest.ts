/** Some page wants the profile page to show its time zones. The wish waits, for that page may not have been opened yet. */
let wanted = false

export function requestTimeZonePicker() {
  wanted = true
}

/** For the profile page, whenever it shows: true once for each request. */
export function takeTimeZoneRequest(): boolean {
  const answer = wanted
  wanted = false
  return answer
}
