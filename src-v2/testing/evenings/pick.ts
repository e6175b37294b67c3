/** From 0 up to 1, always the same for the same number and text. */
export function hashOf(step: number, text: string): number {
  let mixed = step | 0;
  for (const letter of text) mixed = Math.imul(mixed ^ letter.charCodeAt(0), 0x01000193);
  mixed = Math.imul(mixed ^ (mixed >>> 15), 0x2c1b3c6d);
  mixed = Math.imul(mixed ^ (mixed >>> 12), 0x297a2d39);
  return ((mixed ^ (mixed >>> 15)) >>> 0) / 2 ** 32;
}

/**
 * A step chooses the same thing wherever that is on offer, whatever else there is. So what a step does mostly
 * stays when others before it are left out.
 */
export function pick<T>(step: number, choices: readonly T[], nameOf: (choice: T) => string = String) {
  const ranks = choices.map(choice => hashOf(step, nameOf(choice)));
  return choices[ranks.indexOf(Math.max(...ranks))];
}

/** From now on, the same random numbers follow each other. */
export function startRandomAt(seed: number) {
  let state = seed;
  Math.random = () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}
