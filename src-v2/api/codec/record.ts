import {
  type Decoder,
  decoder,
  type FieldTexts,
  fieldTexts,
  isObject,
  type JsonObject,
  type Value,
} from './decoder';
import { emptyForNull, noteLoss } from './read-answer';
import { anyJson } from './scalars';

export interface OptionalField<T> {
  readonly optional: Decoder<T>;
}

/** A field that may be missing, null or unreadable; it is absent then. */
export const optional = <T>(value: Decoder<T>): OptionalField<T> => ({ optional: value });

/** A field that takes `fallback` when it is missing, null or unreadable. */
export const withDefault = <T>(value: Decoder<T>, fallback: T): Decoder<T> =>
  Object.assign((json?: unknown) => value(json), value, { fallback });

/** The same decoder with other texts for the reasons, for the few fields that need them. */
export const reworded = <T>(
  value: Decoder<T>,
  words: Partial<Record<keyof FieldTexts, string>>,
): Decoder<T> => {
  const texts: FieldTexts = {
    missing: key => words.missing ?? value.texts.missing(key),
    bad: key => words.bad ?? value.texts.bad(key),
  };
  return decoder({ read: value.read, explain: value.explain, texts, isList: value.isList });
};

const notFound = (key: string) => `${key} not found`;

/** The same decoder for a field whose reason is "… not found" and no more, whatever is wrong with it. */
export const withPlainReason = <T>({ read, explain, isList }: Decoder<T>): Decoder<T> =>
  decoder({ read, explain, texts: { missing: notFound, bad: notFound }, isList });

// biome-ignore lint/suspicious/noExplicitAny: a record takes fields of every type
export type Fields = Record<string, Decoder<any> | OptionalField<any>>;
type OptionalKeys<F> = { [K in keyof F]: F[K] extends OptionalField<unknown> ? K : never }[keyof F];
export type RecordOf<F> = { [K in Exclude<keyof F, OptionalKeys<F>>]: Value<F[K]> } & {
  [K in OptionalKeys<F>]?: F[K] extends OptionalField<infer T> ? T : never;
};

/** All that reading one field needs, worked out once for each record type. */
class Field {
  readonly missingText: string;
  readonly badText: string;
  readonly read: (json: unknown) => unknown;
  readonly isList: boolean;
  readonly isRequired: boolean;
  readonly takesNull: boolean;
  readonly fallback: unknown;

  constructor(
    readonly key: string,
    declared: Fields[string],
  ) {
    const value = 'optional' in declared ? declared.optional : declared;
    this.fallback = 'fallback' in declared ? declared.fallback : undefined;
    this.isRequired = !('optional' in declared) && this.fallback === undefined;
    this.read = value.read;
    this.isList = value.isList;
    this.takesNull = value === anyJson || (this.isRequired && value.texts === fieldTexts.record);
    this.missingText = value.texts.missing(key);
    this.badText = value.texts.bad(key);
  }

  /** What the record holds for `given`: `undefined` for nothing. */
  valueOf(given: unknown): unknown {
    if (given === null && this.isList && this.isRequired) return emptyForNull(given);
    const isThere = given !== undefined && (given !== null || this.takesNull);
    const value = isThere ? this.read(given) : undefined;
    if (value !== undefined || this.refuses(given)) return value;
    if (isObject(given)) noteLoss(this.badText);
    return this.fallback;
  }

  /** Whether having no value for `given` fails the record. */
  refuses(given: unknown): boolean {
    return this.isRequired || (this.isList && Array.isArray(given));
  }

  /** Why this field fails its record, or nothing when it doesn't. */
  complaint(given: unknown): string | undefined {
    if (this.valueOf(given) !== undefined || !this.refuses(given)) return undefined;
    return given === undefined || (this.isList && !Array.isArray(given)) ? this.missingText : this.badText;
  }
}

const NO_FIELDS: JsonObject = {};

/** The members of an object that stand before `end`. */
function membersBefore(from: JsonObject, end: string): JsonObject {
  const copy: JsonObject = {};
  for (const key in from) {
    if (key === end) break;
    copy[key] = from[key];
  }
  return copy;
}

/**
 * A record: its fields in the order in which they are read, which decides which reason is told first.
 * A value that isn't an object reads as an object without fields.
 *
 * An object in which nothing has to change is given back as it is: that makes reading long lists several
 * times faster. The first value that differs from what came starts a copy.
 */
export function record<const F extends Fields>(declared: F): Decoder<RecordOf<F>> {
  const fields = Object.entries(declared).map(([key, field]) => new Field(key, field));

  const byKey = new Map(fields.map(field => [field.key, field]));
  const requiredCount = fields.filter(field => field.isRequired).length;
  const withFallback = fields.filter(field => field.fallback !== undefined);

  const read = (json: unknown): RecordOf<F> | undefined => {
    const from = isObject(json) ? json : NO_FIELDS;
    let copy: JsonObject | undefined;
    let requiredSeen = 0;
    for (const key in from) {
      const given = from[key];
      const field = byKey.get(key);
      const value = field?.valueOf(given);
      if (value === undefined && field?.refuses(given)) return undefined;
      if (field?.isRequired) requiredSeen++;
      if (value !== given) copy ??= membersBefore(from, key);
      if (copy && value !== undefined) copy[key] = value;
    }
    if (requiredSeen < requiredCount) return undefined;
    for (const { key, fallback } of withFallback) {
      if (from[key] !== undefined) continue;
      copy ??= { ...from };
      copy[key] = fallback;
    }
    return (copy ?? from) as RecordOf<F>;
  };

  const explain = (json: unknown): string => {
    const from = isObject(json) ? json : NO_FIELDS;
    for (const field of fields) {
      const complaint = field.complaint(from[field.key]);
      if (complaint) return complaint;
    }
    return 'failed to decode record';
  };

  return decoder({ read, explain, texts: fieldTexts.record });
}
