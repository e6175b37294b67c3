/*
 * Turns the flat query of a link into the nested data of a home action and judges whether that
 * action can run with it. Names are split at their dots into records, texts that look like numbers
 * or constants are converted, and the result goes through the check for its action. Data that
 * fails is still returned, marked as not valid, so callers have to look at both.
 */
import { isObject, type JsonObject } from '@/api/codec/decoder';

/** Names by which a link could change what all objects inherit. */
const inherited: readonly string[] = ['__proto__', 'constructor', 'prototype'];
const constants = new Map<string, unknown>([
  ['true', true],
  ['false', false],
  ['null', null],
]);

function convert(value: unknown): unknown {
  if (typeof value !== 'string') return value;
  if (constants.has(value)) return constants.get(value);
  // Only plain decimals become numbers: "12.9" gives 12.9 and "007" gives 7, but "1e3" and ".5"
  // stay text.
  return /^-?\d+(\.\d+)?$/.test(value) ? Number(value) : value;
}

/**
 * Rebuilds the record that a link carries in its query: "actionData.lat=12.9" as {actionData: {lat: 12.9}}.
 */
export function reconstructDottedQuery(query: JsonObject): JsonObject {
  const root: JsonObject = {};
  for (const [name, value] of Object.entries(query)) {
    const path = name.split('.');
    const last = path.pop() ?? '';
    if (name === 'vp' || name === '' || [...path, last].some(part => inherited.includes(part))) continue;
    let record = root;
    for (const part of path) {
      // Looking at own properties only makes "a.toString.c" create a record instead of finding the
      // inherited function. A plain value in the way is replaced: "a=1" followed by "a.b=2" ends
      // as {a: {b: 2}}.
      const inner = Object.hasOwn(record, part) ? record[part] : undefined;
      const next = isObject(inner) ? inner : {};
      record[part] = next;
      record = next;
    }
    record[last] = convert(value);
  }
  return root;
}

/**
 * Conversion comes first, so a name such as "123" is a number by now and fails this check.
 */
const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';
const isWithin = (value: unknown, limit: number) =>
  typeof value === 'number' && Number.isFinite(value) && Math.abs(value) <= limit;

/** What a home action needs to run. */
const checks: Readonly<Record<string, (data: unknown) => boolean>> = {
  shareApp: () => true,
  openLink: isText,
  navigateTo: isText,
  navigateToStage: isText,
  navigateToHybridFlow: data => isText(data) || (isObject(data) && typeof data.viewParam === 'string'),
  navigateToScreen: data => isObject(data) && isText(data.navigator) && isText(data.screen),
  destination: data =>
    isObject(data) && isWithin(data.lat, 90) && isWithin(data.lon, 180) && isText(data.name),
};

const isValidPayload = (action: string, data: unknown): boolean =>
  Object.hasOwn(checks, action) && checks[action]?.(data) === true;

export function resolveGlimraActionData(action: string, query: JsonObject) {
  const rebuilt = reconstructDottedQuery(query);
  // Without a field of that name the whole record is the data, as in
  // "lat=12.9&lon=77.6&name=Home".
  const actionData = Object.hasOwn(rebuilt, 'actionData') ? rebuilt.actionData : rebuilt;
  return { valid: isValidPayload(action, actionData), actionData };
}
