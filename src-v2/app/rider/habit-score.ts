const FREQUENCY_WEIGHT = 0.85;

/**
 * How much a place is a habit, between 0 and 1: mostly by how often it was used, a little by how lately. The age is
 * in the caller's unit, and an unknown one adds nothing.
 */
export function habitScore(count: number, age: number): number {
  const frequency = count > 0 ? count / (count + 1) : 0;
  const recency = Number.isNaN(age) ? 0 : 1 - age / (age + 1);
  return FREQUENCY_WEIGHT * frequency + (1 - FREQUENCY_WEIGHT) * recency;
}
