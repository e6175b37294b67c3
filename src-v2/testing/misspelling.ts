/**
 * Misspells names as riders do, for the test and the benchmark of the search. The
 * same seed gives the same errors.
 */
export function misspeller(seed: number) {
  let state = seed;
  const below = (count: number) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * count);
  };
  const anyLetter = () => String.fromCharCode(97 + below(26));

  /** Any character can be hit: the first, one of a short word, a digit, a blank. */
  const errors: ((name: string, at: number) => string)[] = [
    (name, at) => name.slice(0, at) + name.slice(at + 1),
    (name, at) => name.slice(0, at) + anyLetter() + name.slice(at),
    (name, at) => name.slice(0, at) + anyLetter() + name.slice(at + 1),
    (name, at) => name.slice(0, at) + name.charAt(at + 1) + name.charAt(at) + name.slice(at + 2),
    name => (name.includes('th') ? name.replace('th', 't') : name.replace('t', 'th')),
    name => (name.includes('ee') ? name.replace('ee', 'i') : name.replace('i', 'ee')),
    name => (/([a-z])\1/.test(name) ? name.replace(/([a-z])\1/, '$1') : name.replace(/[lmnp]/, '$&$&')),
  ];

  function misspell(name: string): string {
    const typed = name.toLowerCase();
    const wrong = errors[below(errors.length)]?.(typed, below(typed.length));
    return wrong && wrong !== typed ? wrong : misspell(name);
  }

  /** As many of the names as `count` says, spread evenly over the list. */
  const sample = (names: readonly string[], count: number) =>
    Array.from({ length: count }, (_, at) => names[Math.floor((at * names.length) / count)] ?? '');

  return { misspell, sample };
}
