import { watched } from '@/app/async/watched';

const rooms = new Map<string, number>();
const least = watched<number | undefined>(undefined);

/** Notes how much of the screen an open sheet leaves free above it; nothing once it has closed. */
export function noteRoomAbove(sheet: string, room?: number) {
  if (room === undefined) rooms.delete(sheet);
  else rooms.set(sheet, room);
  least.set(rooms.size > 0 ? Math.min(...rooms.values()) : undefined);
}

/** What the open sheets leave free above them; nothing while none is open. */
export const useRoomAboveSheets = least.useValue;

/**
 * How high the sheet in front stands that has its buttons in sight all the time,
 * as while a driver is looked for.
 */
export const standingSheetHeight = watched(0);
