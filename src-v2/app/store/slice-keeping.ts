import { fieldsOf } from '@/api/codec/decoder';

export type Values = Record<string, unknown>;

/** Why the slices are reset: the rider logs out, or a screen has crashed twice in a row. */
export type Reset = 'logout' | 'crash';

/** What of a slice a reset leaves. For a keyed slice, the fields are those of a record. */
export interface Keeping<Field = string> {
  /** What belongs to the device rather than to the rider. It outlives both kinds of reset. */
  keptByLogout?: 'all' | readonly Field[];
  /** What a crash must never cost the rider: the sign-in, tickets, an SOS. */
  vital?: 'all' | readonly Field[];
  isKeyed?: boolean;
}

const pick = (values: Values, fields: readonly string[]) =>
  Object.fromEntries(fields.filter(field => field in values).map(field => [field, values[field]]));

/** The part of a slice's state that outlives a reset. */
export function keptPart(state: Values, { keptByLogout, vital, isKeyed }: Keeping, reset: Reset): Values {
  const rules = reset === 'logout' ? [keptByLogout] : [keptByLogout, vital];
  if (rules.includes('all')) return state;
  const fields = rules.flatMap(rule => (Array.isArray(rule) ? rule : []));
  if (fields.length === 0) return {};
  if (!isKeyed) return pick(state, fields);
  return Object.fromEntries(
    Object.entries(state).map(([id, record]) => [id, pick(fieldsOf(record), fields)]),
  );
}
