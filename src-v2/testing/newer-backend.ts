/** Lists that are wrong without one of their lines: one that can't be read costs all that they belong to. */
const WHOLE: ReadonlySet<string> = new Set([
  'defaultEmergencyNumbers',
  'eta',
  'journeyLegs',
  'legs',
  'routeInfo',
  'stops',
]);

const isRecord = (json: unknown): json is object =>
  typeof json === 'object' && json !== null && !Array.isArray(json);

/**
 * An answer as a backend gives it that has gone on without the app: with fields and lines of which the app
 * knows nothing, and null for an empty list.
 */
export function newerAnswer(json: unknown, key?: string): unknown {
  if (Array.isArray(json)) {
    if (json.length === 0 && key) return null;
    const lines = json.map(line => newerAnswer(line));
    return lines.length > 0 && json.every(isRecord) && !WHOLE.has(key ?? '')
      ? [...lines, { newLine: true }]
      : lines;
  }
  if (!isRecord(json)) return json;
  const fields = Object.entries(json).map(([name, value]) => [name, newerAnswer(value, name)]);
  return { ...Object.fromEntries(fields), newField: { isNew: true } };
}
