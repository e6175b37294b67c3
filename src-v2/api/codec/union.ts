import {
  countKeys,
  type Decoder,
  decoder,
  fieldTexts,
  isObject,
  type JsonObject,
  type Value,
} from './decoder';

/** A payload whose fields stand beside the tag instead of under a key of their own. */
export interface Inline<T> {
  readonly inline: Decoder<T>;
}
export const inline = <T>(payload: Decoder<T>): Inline<T> => ({ inline: payload });

// biome-ignore lint/suspicious/noExplicitAny: a union takes payloads of every type
type Payload = Decoder<any> | Inline<any> | null;
type CaseOf<Tag extends string, At extends string, Name, P> = { [K in Tag]: Name } & (P extends null
  ? unknown
  : P extends Inline<infer T>
    ? T
    : { [K in At]: Value<P> });
type UnionOf<Tag extends string, At extends string, Cases> = {
  [Name in keyof Cases]: CaseOf<Tag, At, Name, Cases[Name]>;
}[keyof Cases];

/**
 * A union chosen by the text under `tag`, with its payload under `at`. The value keeps the backend's own form
 * ({tag, contents}, or the fields beside the tag), so that it can go back as it came.
 */
export function union<Tag extends string, At extends string, const Cases extends Record<string, Payload>>(
  tag: Tag,
  at: At,
  cases: Cases,
): Decoder<UnionOf<Tag, At, Cases>> {
  const payloadOf = (from: JsonObject): Payload | undefined => {
    const name = from[tag];
    return typeof name === 'string' && Object.hasOwn(cases, name) ? cases[name] : undefined;
  };

  const read = (json: unknown) => {
    if (!isObject(json)) return undefined;
    const payload = payloadOf(json);
    if (payload === undefined) return undefined;
    if (payload === null) return countKeys(json) === 1 ? json : { [tag]: json[tag] };
    if ('inline' in payload) {
      const value = payload.inline.read(json);
      return value && { ...value, [tag]: json[tag] };
    }
    const value = json[at] === undefined ? undefined : payload.read(json[at]);
    if (value === undefined) return undefined;
    return value === json[at] && countKeys(json) === 2 ? json : { [tag]: json[tag], [at]: value };
  };

  const explain = (json: unknown) => {
    const from = isObject(json) ? json : {};
    const payload = payloadOf(from);
    if (!payload) return `Invalid ${tag} value`;
    const isMissing = !('inline' in payload) && from[at] === undefined;
    return isMissing ? fieldTexts.record.missing(at) : fieldTexts.record.bad(at);
  };

  return decoder({
    read: read as (json: unknown) => UnionOf<Tag, At, Cases> | undefined,
    explain,
    texts: fieldTexts.record,
  });
}

// biome-ignore lint/suspicious/noExplicitAny: a union takes payloads of every type
type KeyedCases = Record<string, Decoder<any>>;
type KeyedUnionOf<Cases extends KeyedCases> = {
  [Name in keyof Cases]: { [K in Name]: Value<Cases[Name]> } & {
    [K in Exclude<keyof Cases, Name>]?: undefined;
  };
}[keyof Cases];

/** A union chosen by which of its keys the object holds. */
export function unionByKey<const Cases extends KeyedCases>(cases: Cases): Decoder<KeyedUnionOf<Cases>> {
  const keys = Object.keys(cases);
  const keyOf = (json: unknown) => (isObject(json) ? keys.find(key => Object.hasOwn(json, key)) : undefined);

  const read = (json: unknown) => {
    const key = keyOf(json);
    if (key === undefined) return undefined;
    const value = cases[key]?.read((json as JsonObject)[key]);
    return value === undefined ? undefined : { [key]: value };
  };

  const explain = (json: unknown) => {
    const key = keyOf(json);
    return key === undefined ? 'Invalid value' : fieldTexts.record.bad(key);
  };

  return decoder({
    read: read as (json: unknown) => KeyedUnionOf<Cases> | undefined,
    explain,
    texts: fieldTexts.record,
  });
}
