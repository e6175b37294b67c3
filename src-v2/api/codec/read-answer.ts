import { type Decoder, decoder, type Result } from './decoder';

let isInNeed = false;
/** Why an optional part of the answer was left out; nothing while none was. */
let lossReason: string | undefined;

/** An optional record that can't be read counts as absent. `readAnswer` then tries to save a part of it. */
export const noteLoss = (reason: string) => {
  lossReason ??= reason;
};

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
 * An enumeration of which a text that only newer apps know is read as `standIn`,
 * instead of costing the answer.
 */
export const orStandIn = <T extends string>(usual: Decoder<T>, standIn: NoInfer<T>): Decoder<T> =>
  orInNeed(usual, json => (typeof json === 'string' ? standIn : undefined));

/**
 * Reads an answer of the backend. A newer backend may name things that this release doesn't know, such as
 * another way to pay. They must not cost the rider the rest of the answer, nor of an optional record in it.
 * So an answer that is refused, or loses such a record, is read a second time, and then `each` leaves out
 * what it can't read and `orInNeed` reads it in another way. `onLoss` gets the reason.
 */
export function readAnswer<T>(
  decode: Decoder<T>,
  json: unknown,
  onLoss?: (reason: string) => void,
): Result<T> {
  lossReason = undefined;
  const result = decode(json);
  const reason = result.ok ? lossReason : result.reason;
  if (reason === undefined) return result;
  isInNeed = true;
  try {
    const value = decode.read(json);
    if (value === undefined) return result;
    onLoss?.(reason);
    return { ok: true, value };
  } finally {
    isInNeed = false;
  }
}
