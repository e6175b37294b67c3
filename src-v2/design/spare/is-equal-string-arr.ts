/** Whether two lists hold the same texts, however often and in whatever order. */
export function isEqualStringArr(a: readonly string[], b: readonly string[]): boolean {
  const [texts, others] = [new Set(a), new Set(b)];
  return texts.size === others.size && [...texts].every(text => others.has(text));
}
