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

const kindOf = (value: unknown) => (Array.isArray(value) ? 'list' : value === null ? 'null' : typeof value);

const isColour = (value: unknown) => typeof value === 'string' && /^#[\da-f]{6,8}$/i.test(value);

/** A share of the screen's height, such as "45%". */
const isShare = (value: unknown) => typeof value === 'string' && /^\d+(\.\d+)?%$/.test(value);

/**
 * The heights of a sheet, as shares or in points. What is neither is left out: the
 * sheet would go below the screen.
 */
function heightsInShape(builtIn: unknown, values: unknown) {
  if (!Array.isArray(values)) return builtIn;
  const heights = values.flatMap(value =>
    isShare(value) ? [value] : Number(value) > 0 ? [Number(value)] : [],
  );
  return heights.length > 0 ? heights : builtIn;
}

const switches: Partial<Record<string, boolean>> = { true: true, false: false };

/**
 * Brings a plain value to the pattern's type. An absent value stays absent, null empties a text, a number or
 * a switch may be written as text, and a phone number as a number.
 */
function scalarInShape<Pattern>(pattern: Pattern, value: unknown): Pattern {
  const asWritten = value as Pattern;
  if (pattern === undefined || pattern === null || value === undefined) return asWritten;
  // Nothing can be drawn without its colour.
  if (!value && isColour(pattern)) return pattern;
  if (value === null) return typeof pattern === 'string' ? ('' as Pattern) : asWritten;
  if (typeof value === typeof pattern) return asWritten;
  const text = typeof value === 'string' ? value.trim() : '';
  if (typeof pattern === 'string')
    return typeof value === 'number' && /^\d*$/.test(pattern) ? (String(value) as Pattern) : pattern;
  if (typeof pattern === 'boolean') return (switches[text.toLowerCase()] as Pattern | undefined) ?? pattern;
  const isNumber = typeof pattern === 'number' && text !== '' && Number.isFinite(Number(text));
  return isNumber ? (Number(text) as Pattern) : pattern;
}

/**
 * Replaces what doesn't have the pattern's shape by the pattern's own value: screens rely on finding a
 * record or a list where the pattern has one.
 */
export function inShapeOf<Pattern>(pattern: Pattern, value: unknown): Pattern {
  if (Array.isArray(pattern)) {
    if (!Array.isArray(value)) return pattern;
    const kinds = pattern.map(kindOf);
    const fitting = value.filter(item => (kinds.length > 0 ? kinds.includes(kindOf(item)) : item !== null));
    return (value.length > 0 && fitting.length === 0 ? pattern : fitting) as Pattern;
  }
  if (!isObject(pattern)) return scalarInShape(pattern, value);
  if (!isObject(value)) return pattern;
  const fields = Object.entries(pattern).map(([key, part]) => [
    key,
    key.endsWith('SnapPoints') ? heightsInShape(part, value[key]) : inShapeOf(part, value[key]),
  ]);
  return { ...value, ...Object.fromEntries(fields) } as Pattern;
}

/**
 * Leaves out what is of another kind than its example, for fields that have no built-in value to fall back
 * to. One value in place of a list of such values is a list of one.
 */
export function withoutMisfits<Value>(examples: JsonObject, value: Value): Value {
  if (!isObject(value)) return value;
  const fields = Object.entries(value).flatMap(([key, part]) => {
    const example = examples[key];
    if (example === undefined || part === undefined) return [[key, part]];
    const isMember = Array.isArray(example) && example.length > 0 && kindOf(part) === kindOf(example[0]);
    if (isMember) return [[key, [part]]];
    if (kindOf(part) !== kindOf(example)) return [];
    return [[key, isObject(example) ? withoutMisfits(example, part) : part]];
  });
  return Object.fromEntries(fields) as Value;
}

/**
 * The same for a table by city. A city without a built-in entry takes its shape
 * from the entry for all others.
 */
export function tableInShapeOf<Table>(builtIn: Table, table: unknown): Table {
  if (!isObject(builtIn) || !isObject(table) || builtIn.default === undefined)
    return inShapeOf(builtIn, table);
  const others = Object.keys(table).map(city => [city, builtIn.default]);
  return inShapeOf({ ...Object.fromEntries(others), ...builtIn }, table);
}

/** Stacks layers, later over earlier. Only records are merged; a field that a layer lacks stays as it was. */
export const deepNestedMerge = <Bottom extends object>(bottom: Bottom, ...layers: unknown[]): Bottom =>
  layers.reduce(deepMerge<Bottom>, bottom);
