import { keyValueStore } from '@/platform/storage/key-value-store';
import { safeJsonParse } from '../log/safe-json-parse';

interface SavedSlice {
  version: number;
  /** The saved part of the slice's state. It is written when one of its values changes. */
  partOf: (state: Values) => Values;
  last: Values;
  /** The slice's state that was compared last: most actions leave it as it is. */
  seen?: Values;
}
type Values = Record<string, unknown>;

const savedSlices = new Map<string, SavedSlice>();
const keyOf = (slice: string) => `saved_state_${slice}`;

function restore(slice: string, version: number, partOf: SavedSlice['partOf']): Values {
  const stored = safeJsonParse<{ version?: number; state?: Values } | null>(
    keyValueStore.getString(keyOf(slice)),
    null,
    `saved ${slice}`,
  );
  const last = stored?.version === version ? (stored.state ?? {}) : {};
  savedSlices.set(slice, { version, partOf, last });
  return last;
}

/**
 * A slice's initial state with the fields that outlive a restart. The device's store answers at once, so they are
 * there before the first render. Raise `version` when the meaning of a saved field changes: older copies are dropped.
 */
export function withSavedFields<State extends object>(
  slice: string,
  version: number,
  fields: readonly (keyof State & string)[],
  defaults: State,
): State {
  const partOf = (state: Values) => Object.fromEntries(fields.map(field => [field, state[field]]));
  const restored = restore(slice, version, partOf);
  const known = fields.filter(field => restored[field] !== undefined).map(field => [field, restored[field]]);
  return { ...defaults, ...Object.fromEntries(known) };
}

/** The same for a slice of records. `kept` says which of them outlive a restart; usually all do. */
export const savedRecords = <R>(
  slice: string,
  version: number,
  kept: (records: Record<string, R>) => Record<string, R> = records => records,
) => restore(slice, version, kept as SavedSlice['partOf']) as Record<string, R>;

/** The records that were made last, for `savedRecords`. */
export const newest =
  (count: number) =>
  <R>(records: Record<string, R>) =>
    Object.fromEntries(Object.entries(records).slice(-count));

const isSame = (a: Values, b: Values) =>
  a === b ||
  (Object.keys(a).length === Object.keys(b).length && Object.keys(a).every(key => a[key] === b[key]));

export function saveChanges(state: object) {
  for (const [name, saved] of savedSlices) {
    const slice = (state as Record<string, Values | undefined>)[name];
    if (!slice || slice === saved.seen) continue;
    saved.seen = slice;
    const part = saved.partOf(slice);
    if (isSame(part, saved.last)) continue;
    saved.last = part;
    keyValueStore.set(keyOf(name), JSON.stringify({ version: saved.version, state: part }));
  }
}

/** Deletes all saved copies; what slices still hold is written anew at the next change of state. */
export function forgetSavedState() {
  for (const [name, saved] of savedSlices) {
    keyValueStore.remove(keyOf(name));
    saved.last = {};
    saved.seen = undefined;
  }
}
