/** What an identity token says, read without checking its signature: that is the backend's to do. */
export function claimsOf(token: string): Record<string, unknown> {
  const payload = (token.split('.')[1] ?? '').replaceAll('-', '+').replaceAll('_', '/');
  try {
    // atob gives one character for each byte, so the bytes are escaped and decoded again as UTF-8:
    // "é" comes as two characters, becomes %c3%a9 and then one letter.
    const escaped = Array.from(atob(payload), byte => `%${byte.charCodeAt(0).toString(16).padStart(2, '0')}`);
    const claims: unknown = JSON.parse(decodeURIComponent(escaped.join('')));
    return typeof claims === 'object' && claims ? (claims as Record<string, unknown>) : {};
  } catch {
    return {};
  }
}

function timeClaimOf(token: string, name: 'exp' | 'iat'): number | undefined {
  const seconds = token.split('.').length === 3 ? claimsOf(token)[name] : undefined;
  // The claims count in seconds: 1700000000 becomes 1700000000000.
  return typeof seconds === 'number' && Number.isFinite(seconds) ? seconds * 1000 : undefined;
}

export const decodeJwtExpirationMs = (token: string) => timeClaimOf(token, 'exp');
export const decodeJwtIssuedAtMs = (token: string) => timeClaimOf(token, 'iat');
