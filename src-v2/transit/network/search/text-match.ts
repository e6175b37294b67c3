import { boundedEditDistance } from './edit-distance';

const wordsOf = (text: string) => text.split(/\s+/).filter(Boolean);
const oneStartsTheOther = (a: string, b: string) => a.startsWith(b) || b.startsWith(a);

/** How alike two texts are, from 0 to 1. A shared beginning counts extra. */
export function calculateSimilarityRatio(first: string, second: string): number {
  if (!first || !second) return first === second ? 1 : 0;
  const [a, b] = [first.toLowerCase(), second.toLowerCase()];
  const sharesWord =
    `${a}${b}`.includes(' ') &&
    wordsOf(a).some(word => wordsOf(b).some(other => oneStartsTheOther(word, other)));
  const bonus = (oneStartsTheOther(a, b) ? 0.3 : 0) + (sharesWord ? 0.2 : 0);
  const longest = Math.max(a.length, b.length);
  const bound = Math.floor(0.6 * longest);
  const distance = boundedEditDistance(a, b, bound);
  return distance > bound ? bonus : Math.min(1, 1 - distance / longest + bonus);
}

/** How well a text answers a query, from 0 to 1. */
export function scoreTextMatch(text: string | undefined, query: string | undefined): number {
  const [found, wanted] = [text?.trim().toLowerCase(), query?.trim().toLowerCase()];
  if (!found || !wanted) return 0;
  if (found === wanted) return 1;
  if (found.startsWith(wanted)) return 0.9;
  if (wordsOf(found).some(word => word.startsWith(wanted))) return 0.85;
  return found.includes(wanted) ? 0.8 : 0.7 * calculateSimilarityRatio(found, wanted);
}

export function fuzzyMatch(text: string | undefined, query: string | undefined, threshold = 0.5): boolean {
  if (!text || !query) return false;
  const [found, wanted] = [text.toLowerCase(), query.toLowerCase()];
  if (found.includes(wanted)) return true;
  if (wanted.length <= 2) return false;
  const isAlike = (part: string) => calculateSimilarityRatio(part, wanted) >= threshold;
  return (wanted.length <= 7 && wordsOf(found).some(isAlike)) || isAlike(found);
}

/** Whether every word of the query stands somewhere in the text. */
export const isSubset = (text: string, query: string) =>
  wordsOf(query.toLowerCase()).every(word => text.toLowerCase().includes(word));

/** "21G" and "KIA8" are bus numbers; "metro" is none. */
export const isBusRouteLikeQuery = (text: string) => /^[a-z]*\d/i.test(text.trim());
