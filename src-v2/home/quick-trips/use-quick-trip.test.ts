/*
 * Checks that a mounted hook follows the clock: history and position stay as they are while the
 * time moves from 08:30 to 18:30.
 */
import { sessionActions } from '@/app/session/session-slice';
import { setJsonItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { useQuickTrip } from './use-quick-trip';

test('in the evening, a home that has been open since the morning offers the evening’s trips', async () => {
  await signedInRider();
  const userGeoHash = encodeGeoHash(12.9, 77.6, 8);
  // Both trips share cell and frequency, so only the variant can decide between them.
  const trip = (title: string, variant: string) => ({
    destKey: title,
    srcKey: title,
    variant,
    userGeoHash,
    srcGeoHash: userGeoHash,
    freq: 9,
    destination: { title },
    lastBookedAt: new Date().toISOString(),
  });
  // History and position are in place before the hook first renders.
  setJsonItem('QUICK_TRIP_HISTORY', [trip('Work', 'morning'), trip('Cinema', 'evening')]);
  dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude: 12.9, longitude: 77.6 } }));
  jest.setSystemTime(new Date('2026-12-28T08:30+05:30'));
  const { result } = renderHookInApp(useQuickTrip);
  const offered = () => result.current.map(({ destination }) => destination.title);
  await pass(1000);
  expect(offered()).toEqual(['Work']);
  jest.setSystemTime(new Date('2026-12-28T18:30+05:30'));
  // The new system time alone renders nothing; the second that passes lets the hook read the hour
  // again.
  await pass(1000);
  expect(offered()).toEqual(['Cinema']);
});
