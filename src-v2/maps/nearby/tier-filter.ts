const AUTOS = ['AUTO_RICKSHAW', 'E_RICKSHAW', 'AUTO_PLUS', 'EV_AUTO_RICKSHAW'];

/** Tiers whose riders are just as well served by others. */
const servedAlsoBy = new Map([['TAXI', ['SEDAN']], ...AUTOS.map(tier => [tier, AUTOS] as const)]);

/** Whose drivers the map shows for a chosen service tier; none means all. */
export function getNearbyDriverTierFilter(
  tier?: string | null,
  variantOfTier: Record<string, unknown> = {},
): string[] {
  if (!tier) return [];
  const variant = variantOfTier[tier];
  return [
    ...new Set([
      tier,
      ...(typeof variant === 'string' && variant ? [variant] : []),
      ...(servedAlsoBy.get(tier) ?? []),
    ]),
  ];
}
