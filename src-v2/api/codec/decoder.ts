/** What reading a backend value gives: the value, or the reason why there is none. */
export type Result<T> = { ok: true; value: T } | { ok: false; reason: string };

const ok = <T>(value: T): Result<T> => ({ ok: true, value });
const fail = (reason: string): Result<never> => ({ ok: false, reason });

/**
 * The reasons that a record gives for a required field that is missing, or whose value its decoder refuses.
 */
export interface FieldTexts {
  missing: (key: string) => string;
  bad: (key: string) => string;
}

const panic = (text: string) => `Panic! ${text}`;
const comingAsUndefined = (key: string) => `${key} is coming as undefined`;

export const fieldTexts = {
  scalar: { missing: key => panic(`${key} not found`), bad: key => panic(`${key} not found`) },
  enumeration: { missing: comingAsUndefined, bad: comingAsUndefined },
  record: { missing: key => panic(`${key} is not found`), bad: comingAsUndefined },
  recordList: { missing: key => panic(`${key} is not of array`), bad: comingAsUndefined },
  list: { missing: key => panic(`${key} not found`), bad: comingAsUndefined },
} satisfies Record<string, FieldTexts>;

/**
 * Turns JSON into a typed value. Calling it gives a `Result`. Reading stays cheap for values that are fine,
 * as almost all are: `read` gives the bare value or `undefined`, and only then `explain` looks for the
 * reason.
 */
export interface Decoder<T> {
  (json?: unknown): Result<T>;
  readonly read: (json: unknown) => T | undefined;
  readonly explain: (json: unknown) => string;
  readonly texts: FieldTexts;
  /**
   * An optional list with a bad element fails its record; every other bad optional value counts as absent.
   */
  readonly isList: boolean;
}

/** The type of the values that a decoder gives. */
export type Value<D> = D extends { readonly read: (json: unknown) => infer T | undefined } ? T : never;

interface DecoderParts<T> {
  read: (json: unknown) => T | undefined;
  explain: (json: unknown) => string;
  texts: FieldTexts;
  isList?: boolean;
}

export function decoder<T>({ read, explain, texts, isList = false }: DecoderParts<T>): Decoder<T> {
  const decode = (json?: unknown): Result<T> => {
    const value = read(json);
    return value === undefined ? fail(explain(json)) : ok(value);
  };
  return Object.assign(decode, { read, explain, texts, isList });
}

export type JsonObject = Record<string, unknown>;

export const isObject = (json: unknown): json is JsonObject =>
  typeof json === 'object' && json !== null && !Array.isArray(json);

/** What a JSON text says; nothing for any other text. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** The fields of whatever came; none when it is no record. */
export const fieldsOf = (json: unknown): JsonObject => (isObject(json) ? json : {});
/** The items of whatever came; none when it is no list. */
export const itemsOf = (json: unknown): unknown[] => (Array.isArray(json) ? json : []);

export function countKeys(from: JsonObject): number {
  let count = 0;
  for (const _ in from) count++;
  return count;
}
