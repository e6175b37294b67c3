import { type RefObject, useLayoutEffect, useRef } from 'react';

/**
 * A reference that one component fills and any other may use. Several components may fill it, as when a
 * screen is stacked twice: `current` is then what the latest one has set, and once that one is gone, what
 * the one before it has set.
 */
export class SharedRef<Value> implements RefObject<Value | null> {
  private readonly holders: RefObject<Value | null>[] = [];
  private own: Value | null = null;

  get current(): Value | null {
    return this.findLast(() => true) ?? this.own;
  }

  set current(value: Value | null) {
    this.own = value;
  }

  /** What the latest of the components has set whose value fits. */
  findLast(fits: (value: Value) => boolean): Value | null {
    return this.holders.findLast(({ current }) => current !== null && fits(current))?.current ?? null;
  }

  addHolder(holder: RefObject<Value | null>): () => void {
    this.holders.push(holder);
    return () => void this.holders.splice(this.holders.indexOf(holder), 1);
  }
}

/** The reference to put on an element that fills a shared one. An ordinary reference comes back as it is. */
export function useHolderOf<Value>(shared?: RefObject<Value | null>): RefObject<Value | null> {
  const holder = useRef<Value | null>(null);
  useLayoutEffect(() => (shared instanceof SharedRef ? shared.addHolder(holder) : undefined), [shared]);
  return shared && !(shared instanceof SharedRef) ? shared : holder;
}
