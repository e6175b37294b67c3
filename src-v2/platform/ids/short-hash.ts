/** A number that tells texts apart: the same at each start and on every device. */
export function shortHash(text: string): number {
  let hash = 5381;
  for (const character of text) hash = (hash * 33 + character.charCodeAt(0)) >>> 0;
  return hash;
}
