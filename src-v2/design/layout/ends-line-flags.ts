const TOLERANCE = 1;

/**
 * Tells for each item of a wrapping row whether the next one stands on a new
 * line. Items not measured yet don't.
 */
export const endsLineFlags = (tops: readonly (number | undefined)[], count: number): boolean[] =>
  Array.from({ length: count }, (_, index) => {
    const [top, next] = [tops[index], tops[index + 1]];
    return top !== undefined && next !== undefined && index < count - 1 && next - top > TOLERANCE;
  });
