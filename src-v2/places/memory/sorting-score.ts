import { habitScore } from '@/app/rider/habit-score';

/**
 * Ranks what the rider uses often, and among equals what they used last. From 0
 * to 1; 0 for an unreadable date.
 */
export function getScoreForSorting(date: string, count: number): number {
  const seconds = Math.abs(Date.now() - Date.parse(date)) / 1000;
  return Number.isNaN(seconds) ? 0 : habitScore(count, seconds);
}
