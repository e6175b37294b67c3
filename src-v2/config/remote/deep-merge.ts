import { isObject, type JsonObject } from '@/api/codec/decoder';

/** Lays a record over another one: records are merged, every other value of the overlay wins. */
export function deepMerge<Base extends object>(base: Base, overlay: unknown): Base {
  if (!isObject(overlay)) return base;
  const merged = { ...base } as JsonObject;
  for (const [key, above] of Object.entries(overlay)) {
    const below = merged[key];
    if (above !== undefined)
      merged[key] = isObject(below) && isObject(above) ? deepMerge(below, above) : above;
  }
  return merged as Base;
}

/** Remote values may change anything but the shape: where the pattern has a record or a list, screens read from one. */
export function inShapeOf<Pattern>(pattern: Pattern, value: unknown): Pattern {
  if (Array.isArray(pattern)) return (Array.isArray(value) ? value : pattern) as Pattern;
  if (!isObject(pattern)) return value as Pattern;
  if (!isObject(value)) return pattern;
  const fields = Object.entries(pattern).map(([key, part]) => [key, inShapeOf(part, value[key])]);
  return { ...value, ...Object.fromEntries(fields) } as Pattern;
}

/** Stacks layers, later over earlier. Only records are merged; a field that a layer lacks stays as it was. */
export function deepNestedMerge<Bottom extends object>(bottom: Bottom, ...layers: unknown[]): Bottom;
export function deepNestedMerge(...layers: unknown[]): JsonObject {
  const merged: JsonObject = {};
  for (const layer of layers) {
    if (!isObject(layer)) continue;
    for (const [key, value] of Object.entries(layer)) {
      const below = merged[key];
      if (value === undefined) continue;
      if (Array.isArray(value)) merged[key] = [...value];
      else if (isObject(value)) merged[key] = isObject(below) ? deepNestedMerge(below, value) : { ...value };
      else merged[key] = value;
    }
  }
  return merged;
}
