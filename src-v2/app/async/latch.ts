/** Something that happens once. Callbacks that wait for it run when it happens, later ones at once. */
export function latch() {
  let isOpen = false;
  const waiting = new Set<() => void>();

  return {
    isOpen: () => isOpen,
    open() {
      if (isOpen) return;
      isOpen = true;
      for (const callback of waiting) callback();
      waiting.clear();
    },
    /** Returns a function that ends the waiting. */
    whenOpen(callback: () => void): () => void {
      if (isOpen) callback();
      else waiting.add(callback);
      return () => waiting.delete(callback);
    },
  };
}
