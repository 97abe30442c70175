function payloadOf(token: string): { exp?: number } {
  const part = token.split('.')[1]!.replace(/-/g, '+').replace(/_/g, '/').replace(/=+$/, '')
  return JSON.parse(new TextDecoder().decode(Uint8Array.from(atob(part), (char) => char.charCodeAt(0))))
}

/** True only for a token that names a time, and that time is past. Whatever can't be read is left to the service. */
export function isJwtExpired(token: string): boolean {
  try {
    const { exp } = payloadOf(token)
    return Boolean(exp) && exp! * 1000 <= Date.now()
  } catch {
    return false
  }
}
