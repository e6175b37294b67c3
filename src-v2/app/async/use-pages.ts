import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { logger } from '../log/logger';

export interface Page<Item, Cursor> {
  items: readonly Item[];
  /** Where the next page starts; missing on the last one. */
  next?: Cursor;
}

interface PageSource<Item, Cursor> {
  /** Names the list, such as its filter as a text. With a new name the list starts afresh. */
  name: string;
  first: Cursor;
  fetchPage(cursor: Cursor): Promise<Page<Item, Cursor>>;
  /** An item that comes on two pages is listed once. */
  keyOf(item: Item): string;
}

export interface Paging {
  hasMore: boolean;
  isLoading: boolean;
  /** The last page failed. `loadMore` asks for it again. */
  hasFailed: boolean;
  /** Why it did. */
  error: unknown;
  loadMore(): unknown;
}

interface Loaded<Item, Cursor> extends Page<Item, Cursor> {
  name: string;
  status: 'loading' | 'ready' | 'failed';
  error?: unknown;
}

/**
 * A list that the backend gives page by page. The first page loads by itself; a
 * failed page keeps what is there.
 */
export function usePages<Item, Cursor>({ name, first, fetchPage, keyOf }: PageSource<Item, Cursor>) {
  const blank: Loaded<Item, Cursor> = { name, items: [], next: first, status: 'loading' };
  const [kept, setKept] = useState(blank);
  const loaded = kept.name === name ? kept : blank;
  const running = useRef<object>(undefined);

  async function load(from: Loaded<Item, Cursor>) {
    if (from.next === undefined) return;
    const run = {};
    running.current = run;
    setKept({ ...from, status: 'loading', error: undefined });
    let error: unknown;
    const page = await fetchPage(from.next).catch(reason => {
      error = reason;
      logger.warn('[Pages] A page failed:', reason);
    });
    if (running.current !== run) return;
    running.current = undefined;
    if (!page) return setKept({ ...from, status: 'failed', error });
    const known = new Set(from.items.map(keyOf));
    const items = [...from.items, ...page.items.filter(item => !known.has(keyOf(item)))];
    setKept({ name, items, next: page.next, status: 'ready' });
  }

  const start = useEffectEvent((_name: string) => void load(blank));
  useEffect(() => start(name), [name]);

  const paging: Paging = {
    hasMore: loaded.next !== undefined,
    isLoading: loaded.status === 'loading',
    hasFailed: loaded.status === 'failed',
    error: loaded.error,
    loadMore: () => (running.current ? undefined : load(loaded)),
  };
  return { items: loaded.items, paging, refresh: () => void load(blank) };
}
