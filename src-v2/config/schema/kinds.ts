import { isObject } from '@/api/codec/decoder';

export type Fields = Record<string, Kind>;

/** What a JSON value has to look like. */
export interface Kind {
  /** What is wrong with a value, or nothing. */
  problemOf(value: unknown): string | undefined;
  /** The fields of a record. */
  fields?: Fields;
}

const plain = (name: string, isOne: (value: unknown) => boolean): Kind => ({
  problemOf: value => (isOne(value) ? undefined : `Expected ${name}`),
});

export const text = plain('a text', value => typeof value === 'string');
export const number = plain('a number', value => typeof value === 'number');
export const boolean = plain('true or false', value => typeof value === 'boolean');
export const anything = plain('anything', () => true);
export const oneOf = (...texts: string[]) =>
  plain(`one of ${texts.join(', ')}`, value => typeof value === 'string' && texts.includes(value));

export const optional = (kind: Kind): Kind => ({
  problemOf: value => (value === undefined ? undefined : kind.problemOf(value)),
});

/** "tabs: 0: Expected a text" */
const problemAt = (key: string | number, kind: Kind, value: unknown) => {
  const problem = kind.problemOf(value);
  return problem && `${key}: ${problem}`;
};

function firstOf<T>(items: readonly T[], problemOf: (item: T, index: number) => string | undefined) {
  for (const [index, item] of items.entries()) {
    const problem = problemOf(item, index);
    if (problem) return problem;
  }
  return undefined;
}

export const list = (member: Kind): Kind => ({
  problemOf: value =>
    Array.isArray(value)
      ? firstOf(value, (item, index) => problemAt(index, member, item))
      : 'Expected a list',
});

/** Members of one kind under any name, or under names of a given kind. */
export const dictionary = (member: Kind, name: Kind = text): Kind => ({
  problemOf: value =>
    isObject(value)
      ? firstOf(
          Object.entries(value),
          ([key, item]) => problemAt(key, name, key) ?? problemAt(key, member, item),
        )
      : 'Expected a record',
});

/** Named fields, all of them required; others may stand beside them. */
export const record = (fields: Fields): Kind => ({
  fields,
  problemOf: value =>
    isObject(value)
      ? firstOf(Object.entries(fields), ([key, kind]) => problemAt(key, kind, value[key]))
      : 'Expected a record',
});

/** Named fields, none of them required, at every depth; others are refused. */
export function StrictPartialRecord(fields: Fields): Kind {
  const members = record(
    Object.fromEntries(
      Object.entries(fields).map(([key, kind]) => [
        key,
        optional(kind.fields ? StrictPartialRecord(kind.fields) : kind),
      ]),
    ),
  );
  return {
    fields,
    problemOf(value) {
      const problem = members.problemOf(value);
      if (problem || !isObject(value)) return problem;
      const unknown = Object.keys(value).filter(key => !Object.hasOwn(fields, key));
      return unknown.length > 0 ? `Unknown keys: ${unknown.join(', ')}` : undefined;
    },
  };
}

/** The kind of values that look like an example. Where the example is empty or missing, anything goes. */
export function like(example: unknown): Kind {
  if (typeof example === 'string') return text;
  if (typeof example === 'number') return number;
  if (typeof example === 'boolean') return boolean;
  if (Array.isArray(example)) return list(example.length > 0 ? like(example[0]) : anything);
  if (!isObject(example)) return anything;
  const fields = Object.entries(example).map(([key, value]) => [key, like(value)] as const);
  return fields.length > 0 ? record(Object.fromEntries(fields)) : dictionary(anything);
}
