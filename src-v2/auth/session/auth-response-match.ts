const LONGEST_COUNTRY_CODE = 3;

/**
 * Whether a masked number ("999****555") can be the one that the rider typed. Up to three digits may stand
 * before it, for a country code that was typed too.
 */
export function doesAuthResponseMatchMobileNumber(
  masked: string | undefined,
  entered: string | undefined,
): boolean {
  if (!entered) return true;
  const [, start, end] = /^(\d+)\D+(\d+)$/.exec(masked ?? '') ?? [];
  if (!start || !end) return false;
  const digits = entered.replace(/\D/g, '');
  for (let skipped = 0; skipped <= LONGEST_COUNTRY_CODE; skipped++) {
    const rest = digits.slice(skipped);
    if (rest.length >= start.length + end.length && rest.startsWith(start) && rest.endsWith(end)) return true;
  }
  return false;
}
