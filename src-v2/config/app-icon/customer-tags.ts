/** The profile's tags with a list of values for each; names without a value are gathered under "Others". */
export function buildCustomerTags(tags: Record<string, unknown>): Record<string, unknown[]> | undefined {
  const result: Record<string, unknown[]> = {};
  const others: string[] = [];
  for (const [name, value] of Object.entries(tags)) {
    if (!name || value === undefined) continue;
    if (value === null) others.push(name);
    else result[name] = Array.isArray(value) ? value : [value];
  }
  if (others.length > 0) result.Others = others;
  return Object.keys(result).length > 0 ? result : undefined;
}
