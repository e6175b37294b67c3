/** The cities in which something shows: those listed, or all but those listed. */
export interface CityRule {
  type: 'include' | 'exclude';
  cities: string[];
}

/** Any other type, or no rule at all, admits no city. */
export function admitsCity(rule: Partial<CityRule> | undefined, city: string): boolean {
  const isListed = !!rule?.cities?.includes(city);
  return rule?.type === 'include' ? isListed : rule?.type === 'exclude' && !isListed;
}
