import { getJsonItem, setJsonItem } from '@/app/storage/storage';

export type PopupFrequency = 'disabled' | 'always' | 'once' | 'daily' | 'weekly' | 'monthly';

/** The id of the pop-up that offers a business profile. */
export const BUSINESS_OFFER = 'business_profile';

const DAY_MS = 24 * 60 * 60 * 1000;
const KEY = 'VIDEO_POPUP_LAST_SHOWN';

/** When each pop-up was last shown, in milliseconds since the epoch. */
const readTimes = () => getJsonItem<Record<string, number>>(KEY, {});
const writeTimes = (times: Record<string, number>) => setJsonItem(KEY, times);

const startOfDay = (time: number) => new Date(time).setHours(0, 0, 0, 0);

/** Whether it is time for a pop-up again. A new day begins at midnight, a month has 30 days. */
export function shouldShowPopup(id: string, frequency: PopupFrequency): boolean {
  if (frequency === 'disabled') return false;
  if (frequency === 'always') return true;
  const shownAt = readTimes()[id];
  if (!shownAt) return true;
  switch (frequency) {
    case 'daily':
      return startOfDay(Date.now()) > startOfDay(shownAt);
    case 'weekly':
      return Date.now() - shownAt >= 7 * DAY_MS;
    case 'monthly':
      return Date.now() - shownAt >= 30 * DAY_MS;
    default:
      return false;
  }
}

export const markPopupAsShown = (id: string) => writeTimes({ ...readTimes(), [id]: Date.now() });

/** @public No pop-up starts anew. */
export function resetPopupTimestamp(id: string) {
  const { [id]: _, ...others } = readTimes();
  writeTimes(others);
}

/** @public No pop-up starts anew. */
export const clearAllPopupTimestamps = () => writeTimes({});
