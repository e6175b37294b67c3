import { type Decoder, decoder, fieldTexts, isObject, type JsonObject, type Result } from './decoder';

/** An enumeration that needs more than the list of its texts. */
interface Particulars {
  readonly of: readonly string[];
  /** The value that stands for every text not listed. */
  readonly other?: string;
  /** What the backend is sent for `other`; without it, `other` itself. */
  readonly otherAs?: string;
  /** Further texts that are read as one of the values and never written. */
  readonly alias?: Readonly<Record<string, string>>;
  /** The reason for a value that isn't a text, where it isn't the usual one. */
  readonly notText?: string;
}
type Declared = readonly string[] | Particulars;

type ValueOf<D> = D extends readonly (infer V)[]
  ? V
  : D extends { readonly of: readonly (infer V)[]; readonly other: infer Other }
    ? V | Other
    : D extends { readonly of: readonly (infer V)[] }
      ? V
      : never;

type Codec<Name extends string, V> = { [K in `decode${Name}` | `decode${Name}EnumResult`]: Decoder<V> } & {
  [K in `decode${Name}Result`]: (from: JsonObject, key: string) => Result<V>;
} & { [K in `${Uncapitalize<Name>}ToString`]: (value: V) => string };

function codec(name: string, declared: Declared) {
  const particulars: Particulars = 'of' in declared ? declared : { of: declared };
  const {
    of: values,
    other,
    otherAs = other,
    alias = {},
    notText = `failed to decode to ${name} type`,
  } = particulars;
  const known = new Map([...values.map(value => [value, value] as const), ...Object.entries(alias)]);

  const decode = decoder<string>({
    read: json => (typeof json === 'string' ? (known.get(json) ?? other) : undefined),
    explain: json => (typeof json === 'string' ? `failed to decode enum ${name}` : notText),
    texts: fieldTexts.enumeration,
  });
  /**
   * What is written for a text that is no value of the enumeration: nothing, or the last value if there are
   * only one or two.
   */
  const stray = other === undefined && values.length < 3 ? values.at(-1) : undefined;
  const write = (value: string) => {
    if (value === other) return otherAs;
    return values.includes(value) ? value : stray;
  };
  const initial = name.charAt(0).toLowerCase();
  return {
    [`decode${name}`]: decode,
    [`decode${name}EnumResult`]: decode,
    [`decode${name}Result`]: (from: JsonObject, key: string) =>
      decode(isObject(from) ? from[key] : undefined),
    [`${initial}${name.slice(1)}ToString`]: write,
  };
}

/**
 * One codec for each enumeration of a table: `enumerations({ Currency: ['INR',
 * 'EUR'] }).Currency.decodeCurrency`.
 */
export const enumerations = <const Table extends Record<string, Declared>>(table: Table) =>
  Object.fromEntries(
    Object.entries(table).map(([name, declared]) => [name, codec(name, declared)]),
  ) as unknown as {
    [Name in keyof Table & string]: Codec<Name, ValueOf<Table[Name]>>;
  };
