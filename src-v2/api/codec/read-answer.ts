import { type Decoder, decoder, type Result } from './decoder';

let isInNeed = false;

/** Some backends send null for an empty list. */
export const emptyForNull = (json: unknown): [] | undefined => (isInNeed && json === null ? [] : undefined);

/** `usual`, and a value that it refuses as `rest` reads it, before `readAnswer` would lose a whole answer to it. */
export const orInNeed = <T>(usual: Decoder<T>, rest: (json: unknown) => T | undefined): Decoder<T> =>
  decoder({ ...usual, read: json => usual.read(json) ?? (isInNeed ? rest(json) : undefined) });

/**
 * Reads an answer of the backend. A newer backend may name things that this release doesn't know, such as another way to
 * pay. They must not cost the rider all that stands beside them, so an answer that is refused is read once more, without
 * them where `orInNeed` or `each` allow it. `onLoss` hears why.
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
