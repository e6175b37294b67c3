/*
 * Checks the frequency rules against a faked clock and the real stored record, which is emptied
 * before each test.
 */
import { getJsonItem } from '@/app/storage/storage';
import { keyValueStore } from '@/platform/storage/key-value-store';
import {
  clearAllPopupTimestamps,
  markPopupAsShown,
  type PopupFrequency,
  resetPopupTimestamp,
  shouldShowPopup,
} from './popup-frequency';

const at = (text: string) => jest.setSystemTime(new Date(text));

beforeEach(() => {
  // Has to come before any call of at(), since Jest sets the system time only on fake timers.
  jest.useFakeTimers();
  clearAllPopupTimestamps();
});

// Daily goes by the calendar: two minutes across midnight are enough, almost 24 hours within one
// day are not. Weekly needs the full 7 days to the millisecond. For monthly, May 1 to May 30 is 29
// days and too early, May 31 makes 30. An unknown frequency never repeats.
it.each<[PopupFrequency, string, string, boolean]>([
  ['daily', '2026-05-01T23:59', '2026-05-02T00:01', true],
  ['daily', '2026-05-01T00:01', '2026-05-01T23:59', false],
  ['weekly', '2026-05-01T10:00:00.000', '2026-05-08T10:00:00.000', true],
  ['weekly', '2026-05-01T10:00:00.000', '2026-05-08T09:59:59.999', false],
  ['monthly', '2026-05-01T10:00', '2026-05-30T10:00', false],
  ['monthly', '2026-05-01T10:00', '2026-05-31T10:00', true],
  ['once', '2026-05-01T10:00', '2027-05-01T10:00', false],
  ['always', '2026-05-01T10:00', '2026-05-01T10:00', true],
  ['disabled', '2026-05-01T10:00', '2027-05-01T10:00', false],
  ['hourly' as never, '2026-05-01T10:00', '2027-05-01T10:00', false],
])('%s: shown at %s, it shows again at %s: %s', (frequency, shown, now, isDue) => {
  at(shown);
  markPopupAsShown('tour');
  at(now);
  expect(shouldShowPopup('tour', frequency)).toBe(isDue);
});

it('keeps a time for each pop-up, and starts anew from a damaged record', () => {
  markPopupAsShown('a');
  markPopupAsShown('b');
  resetPopupTimestamp('a');
  expect([shouldShowPopup('a', 'once'), shouldShowPopup('b', 'once')]).toEqual([true, false]);

  jest.spyOn(console, 'error').mockImplementation();
  // Unreadable JSON counts as an empty record, so "b" is due again, and the next mark writes a
  // record with "c" alone.
  keyValueStore.set('VIDEO_POPUP_LAST_SHOWN', '{oops');
  expect(shouldShowPopup('b', 'once')).toBe(true);
  markPopupAsShown('c');
  expect(Object.keys(getJsonItem('VIDEO_POPUP_LAST_SHOWN', {}))).toEqual(['c']);
});
