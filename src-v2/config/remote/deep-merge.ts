type AnyRecord = Record<string, unknown>;

export const isRecord = (value: unknown): value is AnyRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Lays a record over another one: records are merged, every other value of the overlay wins. */
export function deepMerge<Base extends object>(base: Base, overlay: unknown): Base {
  if (!isRecord(overlay)) return base;
  const merged = { ...base } as AnyRecord;
  for (const [key, above] of Object.entries(overlay)) {
    const below = merged[key];
    if (above !== undefined)
      merged[key] = isRecord(below) && isRecord(above) ? deepMerge(below, above) : above;
  }
  return merged as Base;
}

/** Stacks layers, later over earlier. Only records are merged; a field that a layer lacks stays as it was. */
export function deepNestedMerge<Bottom extends object>(bottom: Bottom, ...layers: unknown[]): Bottom;
export function deepNestedMerge(...layers: unknown[]): AnyRecord {
  const merged: AnyRecord = {};
  for (const layer of layers) {
    if (!isRecord(layer)) continue;
    for (const [key, value] of Object.entries(layer)) {
      const below = merged[key];
      if (value === undefined) continue;
      if (Array.isArray(value)) merged[key] = [...value];
      else if (isRecord(value)) merged[key] = isRecord(below) ? deepNestedMerge(below, value) : { ...value };
      else merged[key] = value;
    }
  }
  return merged;
}
