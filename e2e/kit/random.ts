/** Numbers that look random and come again with the same seed (mulberry32). */
export function randomFrom(seed: number) {
  let state = Math.imul(seed + 1, 0x9e3779b9);
  function next() {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }
  return { next, pick: <T>(choices: readonly T[]) => choices[Math.floor(next() * choices.length)] as T };
}
