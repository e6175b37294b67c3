const WEIGHT_OF_COUNT = 0.85;

const getFreqScore = (count: number) => count / (count + 1);

const getRecencyScore = (date: string) => 1 / (Math.abs(Date.now() - Date.parse(date)) / 1000 + 1);

/** Ranks what the rider uses often, and among equals what they used last. From 0 to 1; 0 for an unreadable date. */
export const getScoreForSorting = (date: string, count: number) =>
  WEIGHT_OF_COUNT * getFreqScore(count) + (1 - WEIGHT_OF_COUNT) * getRecencyScore(date) || 0;
