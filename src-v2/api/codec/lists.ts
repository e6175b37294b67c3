import { type Decoder, decoder, fieldTexts } from './decoder';
import { orInNeed } from './read-answer';
import { texts } from './scalars';

/** The list itself when no element has to change, else a new one. */
function readAll<T>(json: unknown, read: (json: unknown) => T | undefined): T[] | undefined {
  if (!Array.isArray(json)) return undefined;
  let copy: T[] | undefined;
  for (let i = 0; i < json.length; i++) {
    const value = read(json[i]);
    if (value === undefined) return undefined;
    if (value !== json[i]) copy ??= json.slice(0, i);
    copy?.push(value);
  }
  return copy ?? json;
}

/** A list inside a record: one element that fails makes the whole record fail. */
export const list = <T>(element: Decoder<T>): Decoder<T[]> =>
  decoder({
    read: json => readAll(json, element.read),
    explain: () => 'failed to decode array',
    texts: element.texts === fieldTexts.record ? fieldTexts.recordList : fieldTexts.list,
    isList: true,
  });

/** A list inside a record of which only the good elements count. */
export const goodOnes = <T>(element: Decoder<T>): Decoder<T[]> =>
  decoder({
    read: json =>
      Array.isArray(json) ? json.map(element.read).filter(value => value !== undefined) : undefined,
    explain: () => 'failed to decode array',
    texts: fieldTexts.scalar,
    isList: true,
  });

/**
 * A list whose elements stand for themselves, such as offers or tickets. Like `list`, but where `readAnswer`
 * would otherwise refuse the whole answer, it leaves out the elements that this release can't read.
 */
export const each = <T>(element: Decoder<T>): Decoder<T[]> => orInNeed(list(element), goodOnes(element).read);

/**
 * What is left of a list without its bad elements. One with nothing but bad ones
 * must not pass for an empty one.
 */
function someOf<T>(json: unknown, read: (json: unknown) => T | undefined): T[] | undefined {
  const good = Array.isArray(json) ? json.map(read).filter(value => value !== undefined) : [];
  return good.length > 0 ? good : undefined;
}

/**
 * Like `each`, for the list that an answer is about, such as the rider's rides. Where this release can read
 * none of them, the rider must not be told that there are none.
 */
export const someOfEach = <T>(element: Decoder<T>): Decoder<T[]> =>
  orInNeed(list(element), json => someOf(json, element.read));

/**
 * An answer that is a bare array; `name` is the element's type as the reason text spells it. `readAnswer`
 * leaves out the elements that this release can't read, unless it can read none.
 */
export const answerList = <T>(name: string, element: Decoder<T>): Decoder<T[]> =>
  orInNeed(
    decoder({
      read: json => readAll(json, element.read),
      explain: json => (Array.isArray(json) ? `error in parsing ${name}` : 'response type is not array'),
      texts: fieldTexts.list,
      isList: true,
    }),
    json => someOf(json, element.read),
  );

/**
 * Lists of texts inside a list. What isn't a text is dropped; an element that isn't a list fails the record.
 */
export const textLists: Decoder<string[][]> = decoder({
  ...list(texts),
  texts: { missing: fieldTexts.list.missing, bad: () => 'inner array decode failed' },
});
