/** The kinds of places that shortcuts lead to, as keys of their texts. */
export type ShortcutPlace = 'Home' | 'Work';
type Listener = (missing: ShortcutPlace) => void;

const listeners = new Set<Listener>();
/** A missing place that was reported while nobody listened. The next listener hears of it at once. */
let unheard: ShortcutPlace | undefined;

/** Tells when a rider used a shortcut to a place that isn't saved yet. */
export function subscribeMissingShortcutLocation(listener: Listener): () => void {
  listeners.add(listener);
  if (unheard) {
    const missed = unheard;
    unheard = undefined;
    listener(missed);
  }
  return () => listeners.delete(listener);
}

export function emitMissingShortcutLocation(missing: ShortcutPlace) {
  if (listeners.size === 0) unheard = missing;
  for (const listener of listeners) listener(missing);
}
