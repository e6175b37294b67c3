import { useSyncExternalStore } from 'react';

const rooms = new Map<string, number>();
const watchers = new Set<() => void>();

/** Notes how much of the screen an open sheet leaves free above it; nothing once it has closed. */
export function noteRoomAbove(sheet: string, room?: number) {
  if (room === undefined) rooms.delete(sheet);
  else rooms.set(sheet, room);
  for (const tell of [...watchers]) tell();
}

function watch(tell: () => void) {
  watchers.add(tell);
  return () => void watchers.delete(tell);
}

/** What the open sheets leave free above them; nothing while none is open. */
export const useRoomAboveSheets = () =>
  useSyncExternalStore(watch, () => (rooms.size > 0 ? Math.min(...rooms.values()) : undefined));
