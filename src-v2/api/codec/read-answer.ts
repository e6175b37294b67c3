import { type Decoder, decoder, type Result } from './decoder';

let isInNeed = false;

/**
 * Some backends send null for an empty list. It is taken for one only where `readAnswer` would otherwise
 * refuse the answer.
 */
export const emptyForNull = (json: unknown): [] | undefined => (isInNeed && json === null ? [] : undefined);

/**
 * Reads a value with `usual`. Where `readAnswer` would otherwise refuse the whole answer, a value that
 * `usual` refuses is read with `rest`.
 */
export const orInNeed = <T>(usual: Decoder<T>, rest: (json: unknown) => T | undefined): Decoder<T> =>
  decoder({ ...usual, read: json => usual.read(json) ?? (isInNeed ? rest(json) : undefined) });

/**
 * Reads an answer of the backend. A newer backend may name things that this release doesn't know, such as
 * another way to pay. They must not cost the rider the rest of the answer. So an answer that is refused is
 * read a second time, and then `each` leaves out what it can't read and `orInNeed` reads it in another way.
 * `onLoss` gets the reason for the refusal.
 */
export function readAnswer<T>(
  decode: Decoder<T>,
  json: unknown,
  onLoss?: (reason: string) => void,
): Result<T> {
  const result = decode(json);
  if (result.ok) return result;
  isInNeed = true;
  try {
    const value = decode.read(json);
    if (value === undefined) return result;
    onLoss?.(result.reason);
    return { ok: true, value };
  } finally {
    isInNeed = false;
  }
}
