interface Leniency {
  /** Two neighbours in the wrong order count as one edit. */
  swaps?: boolean;
  /** Compares `typed` with the beginning of `text` that is most like it, and ignores the rest. */
  asPrefix?: boolean;
}

/**
 * The edits that turn `typed` into `text`; `bound + 1` as soon as they are known to be more than the bound.
 */
export function boundedEditDistance(typed: string, text: string, bound: number, leniency: Leniency = {}) {
  const tooFar = bound + 1;
  const surplus = text.length - typed.length;
  if (-surplus > bound || (surplus > bound && !leniency.asPrefix)) return tooFar;

  const width = Math.min(text.length, typed.length + bound);
  let twoAbove: number[] = [];
  let above: number[] = [];
  let row: number[] = [];
  for (let j = 0; j <= Math.min(width, bound); j++) row[j] = j;
  let least = 0;
  for (let i = 1; i <= typed.length; i++) {
    [twoAbove, above, row] = [above, row, [i]];
    least = i;
    // Cells farther than the bound from the diagonal can't be within it.
    for (let j = Math.max(1, i - bound); j <= Math.min(width, i + bound); j++) {
      const isSwap = leniency.swaps && j > 1 && typed[i - 1] === text[j - 2] && typed[i - 2] === text[j - 1];
      const cost = Math.min(
        (above[j - 1] ?? tooFar) + (typed[i - 1] === text[j - 1] ? 0 : 1),
        (above[j] ?? tooFar) + 1,
        (row[j - 1] ?? tooFar) + 1,
        isSwap ? (twoAbove[j - 2] ?? tooFar) + 1 : tooFar,
      );
      row[j] = cost;
      if (cost < least) least = cost;
    }
    if (least > bound) return tooFar;
  }
  return leniency.asPrefix ? least : Math.min(tooFar, row[width] ?? tooFar);
}
