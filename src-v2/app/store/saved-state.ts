import { type Decoder, fieldsOf, isObject } from '@/api/codec/decoder';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { onChangeInOtherTab } from '@/platform/storage/other-tabs';
import { safeJsonParse } from '../log/safe-json-parse';
import { fitted } from '../storage/fitted';
import { type Keeping, keptPart, type Reset, type Values } from './slice-keeping';

/** What of a slice outlives a restart. For a keyed slice, `Fields` are those of a record. */
export interface Saving<Fields> {
  /** Raise it when the meaning of a saved field changes: older copies are dropped. */
  version: number;
  /** Only these fields of a plain slice, or with `newest` of each record; without the list, all. */
  fields?: readonly (keyof Fields & string)[];
  /** Only so many records of a keyed slice, those made last; without a number, all. */
  newest?: number;
  /** With `newest`: the ids of older records that are saved all the same. */
  pinned?(records: Record<string, Fields>): readonly string[];
  /** These fields of a keyed slice's records never reach the device. */
  leftOut?: readonly (keyof Fields & string)[];
  /**
   * A change of these fields is written before anything else happens, with all that waits in any
   * slice, so that the copies fit together; other changes once the thread is free. Without the list,
   * every change at once. It must name what guards a payment, an SOS or a call that waits, and what
   * leads back to a search or a ride.
   */
  atOnce?: readonly (keyof Fields & string)[];
  /**
   * Takes over at once what another browser tab saves, so that neither tab overwrites the other's state with
   * an older one. Only for a slice that is saved whole and that no screen works on.
   */
  isSharedByTabs?: boolean;
  /** For fields whose default doesn't tell what fits: enumerations, and those that start as null. */
  checks?: { [Field in keyof Fields]?: (saved: unknown) => boolean };
  /** For what the backend has told: an earlier release may have saved less of it than this one needs. */
  decoders?: { [Field in keyof Fields]?: Decoder<Fields[Field]> };
}

/** A copy on the device. It says itself what a reset leaves, since its slice may not be loaded by then. */
interface SavedCopy extends Keeping {
  version: number;
  state: Values;
}

interface SavedSlice {
  saving: Saving<Values>;
  keeping: Keeping;
  /** The part that was written last. */
  written: Values;
  /** The copy that this run has put on the device last, with what came from other tabs. */
  copy?: SavedCopy;
  /** What is to be written when the thread is free. */
  waiting?: Values;
  /** The slice's state that was compared last: most actions leave it as it is. */
  compared?: Values;
}

const SAVED_STATE_PREFIX = 'saved_state_';
/** A press brings a burst of changes, which are written as one. */
const BURST_MS = 1000;
const LONGEST_WAIT_FOR_IDLE_MS = 2000;

const savedSlices = new Map<string, SavedSlice>();
/** The slices that another browser tab has saved since this one started. */
const savedElsewhere = new Set<string>();
let mayWait = true;
let burst: ReturnType<typeof setTimeout> | undefined;

function readCopy(key: string): SavedCopy {
  const copy = fieldsOf(safeJsonParse(keyValueStore.getString(key), null, key));
  return { ...copy, version: Number(copy.version), state: fieldsOf(copy.state) };
}
/** What a slice has saved, whether it still exists or not. */
export function readSavedState(slice: string): Values | undefined {
  const key = SAVED_STATE_PREFIX + slice;
  return keyValueStore.getString(key) === undefined ? undefined : readCopy(key).state;
}
const writeCopy = (key: string, copy: SavedCopy) => keyValueStore.set(key, JSON.stringify(copy));

function savedPart(state: Values, { fields, newest, pinned, leftOut }: Saving<Values>): Values {
  const picked = (values: Values) => {
    if (!fields && !leftOut) return values;
    const saved = (fields ?? Object.keys(values)).filter(field => !leftOut?.includes(field));
    return Object.fromEntries(saved.map(field => [field, values[field]]));
  };
  if (!newest && !leftOut) return picked(state);
  const kept = [
    ...Object.keys(state).slice(newest ? -newest : 0),
    ...(pinned?.(state as Record<string, Values>) ?? []),
  ];
  const records = Object.entries(state).filter(([id]) => kept.includes(id));
  return Object.fromEntries(records.map(([id, record]) => [id, isObject(record) ? picked(record) : record]));
}

/** The saved fields over their defaults. What doesn't fit is left out. */
function overDefaults(
  saved: Values,
  defaults: Values,
  { checks = {}, decoders = {} }: Saving<Values>,
): Values {
  const sound = Object.entries(saved)
    .map(([field, value]) => [field, decoders[field] ? decoders[field].read(value) : value] as const)
    .filter(([field, value]) => value !== undefined && (checks[field]?.(value) ?? true))
    .map(([field, value]) => [field, fitted(value, defaults[field])]);
  return { ...defaults, ...Object.fromEntries(sound) };
}

/**
 * A slice's first state, with what it has saved. The device's store answers at once, so that is there before
 * the first render. From now on the slice's changes are saved.
 */
export function restoreSlice(
  slice: { name: string; blankState: Values; blankRecord?: () => Values },
  saving: Saving<Values>,
  keeping: Keeping,
): Values {
  const { name, blankState, blankRecord } = slice;
  const copy = readCopy(SAVED_STATE_PREFIX + name);
  const saved = savedPart(copy.version === saving.version ? copy.state : {}, saving);
  const state = blankRecord
    ? Object.fromEntries(
        Object.entries(saved).flatMap(([id, record]) =>
          isObject(record) ? [[id, overDefaults(record, blankRecord(), saving)]] : [],
        ),
      )
    : overDefaults(saved, blankState, saving);
  savedSlices.set(name, { saving, keeping, written: savedPart(state, saving) });
  return state;
}

/** Whether two parts hold the same values. The records of a keyed slice are picked anew each time. */
function isSame(a: unknown, b: unknown, depth: number): boolean {
  if (a === b || depth === 0 || !isObject(a) || !isObject(b)) return a === b;
  const keys = Object.keys(a);
  return keys.length === Object.keys(b).length && keys.every(key => isSame(a[key], b[key], depth - 1));
}

function isUrgent(part: Values, { written, saving: { atOnce }, keeping: { isKeyed } }: SavedSlice) {
  if (!atOnce || !mayWait) return true;
  const hasChanged = (now: unknown, before: unknown) =>
    atOnce.some(field => fieldsOf(now)[field] !== fieldsOf(before)[field]);
  return isKeyed
    ? Object.keys({ ...written, ...part }).some(id => hasChanged(part[id], written[id]))
    : hasChanged(part, written);
}

/** What is stored, with only what has changed here written over it. */
function withChanges(stored: Values, before: Values, now: Values, isKeyed?: boolean): Values {
  const merged = { ...stored };
  for (const key of Object.keys({ ...before, ...now })) {
    const [old, own, other] = [before[key], now[key], stored[key]];
    if (isSame(old, own, 1)) continue;
    const isRecord = isKeyed && isObject(old) && isObject(own) && isObject(other);
    if (own === undefined) delete merged[key];
    else merged[key] = isRecord ? withChanges(other, old, own) : own;
  }
  return merged;
}

/**
 * What to write for `part`. If another tab has saved the slice too, only what has changed here is written
 * over its copy.
 */
function besideOtherTabs(name: string, { saving, keeping, written }: SavedSlice, part: Values): Values {
  if (!savedElsewhere.has(name)) return part;
  const copy = readCopy(SAVED_STATE_PREFIX + name);
  // The copy of another release can't be merged. Without a copy, the rider has logged out in the other tab.
  if (copy.version && copy.version !== saving.version) return part;
  return savedPart(withChanges(copy.state, written, part, keeping.isKeyed), saving);
}

function write(name: string, saved: SavedSlice, part: Values) {
  const whole = besideOtherTabs(name, saved, part);
  saved.waiting = undefined;
  saved.written = part;
  saved.copy = { version: saved.saving.version, ...saved.keeping, state: whole };
  writeCopy(SAVED_STATE_PREFIX + name, saved.copy);
}

/** Writes what waits for the thread to be free. */
export function writeWaiting() {
  clearTimeout(burst);
  burst = undefined;
  for (const [name, saved] of savedSlices) if (saved.waiting) write(name, saved, saved.waiting);
}

/** In the background the app can be ended at any moment, so nothing waits there. */
export function letWritesWait(isAppInFront: boolean) {
  mayWait = isAppInFront;
  if (!mayWait) writeWaiting();
}

/** Cuts a saved copy down to what the reset leaves. */
function cutDown(key: string, reset: Reset) {
  const copy = readCopy(key);
  const state = keptPart(copy.state, copy, reset);
  // Deleted first: should the write fail, the whole copy must not stay behind.
  keyValueStore.remove(key);
  if (Object.keys(state).length > 0) writeCopy(key, { ...copy, state });
}

/**
 * From now on nothing is written, not even what waits: another rider has signed in in another browser tab.
 * What this one has written since, before it heard of that, goes again.
 */
export function stopSaving() {
  for (const [name, { copy }] of savedSlices) {
    const key = SAVED_STATE_PREFIX + name;
    if (copy && keyValueStore.getString(key) === JSON.stringify(copy)) cutDown(key, 'logout');
  }
  savedSlices.clear();
}

function writeWhenIdle() {
  // Safari has no idle callbacks.
  if (typeof requestIdleCallback !== 'function') writeWaiting();
  else requestIdleCallback(writeWaiting, { timeout: LONGEST_WAIT_FOR_IDLE_MS });
}

export function saveChanges(state: object) {
  let hasWritten = false;
  for (const [name, saved] of savedSlices) {
    const slice = (state as Record<string, Values | undefined>)[name];
    if (!slice || slice === saved.compared) continue;
    saved.compared = slice;
    const part = savedPart(slice, saved.saving);
    if (isSame(part, saved.written, saved.keeping.isKeyed ? 2 : 1)) {
      saved.waiting = undefined;
    } else if (isUrgent(part, saved)) {
      write(name, saved, part);
      hasWritten = true;
    } else {
      saved.waiting = part;
      burst ??= setTimeout(writeWhenIdle, BURST_MS);
    }
  }
  if (hasWritten) writeWaiting();
}

export const onCopyFromOtherTab = (slice: string, listener: () => void) =>
  onChangeInOtherTab(SAVED_STATE_PREFIX + slice, () => {
    savedElsewhere.add(slice);
    listener();
  });

export const deleteSavedCopy = (slice: string) => void keyValueStore.remove(SAVED_STATE_PREFIX + slice);

/** Cuts all saved copies down, whether their slices have been loaded or not. */
export function resetSavedState(reset: Reset) {
  writeWaiting();
  for (const key of keyValueStore.getAllKeys()) if (key.startsWith(SAVED_STATE_PREFIX)) cutDown(key, reset);
}
