const FREQUENCY_WEIGHT = 0.85;

export const getFreqScore = (count: number) => (count > 0 ? count / (count + 1) : 0);
/** The age is in the caller's unit; an unknown one scores nothing. */
export const getRecencyScore = (age: number) => (Number.isNaN(age) ? 0 : 1 - age / (age + 1));

/** How much a place is a habit, between 0 and 1: mostly by how often it was used, a little by how lately. */
export const habitScore = (count: number, age: number): number =>
  FREQUENCY_WEIGHT * getFreqScore(count) + (1 - FREQUENCY_WEIGHT) * getRecencyScore(age);
