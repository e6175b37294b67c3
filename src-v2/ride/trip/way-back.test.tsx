/*
 * Plays a round trip between cities through the whole app, from the drive out to the final fare.
 * It checks that the drive target and the drop shown both become the pickup once the way back
 * begins, and that the drop stays so after the ride has ended.
 */
import { screen, within } from '@testing-library/react-native';
import { cleanupAsync } from '@testing-library/react-native/pure';
import { selectBookingId } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { selectBookedSourceWithId } from '@/booking/store/booking-selectors';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually } from '@/testing/time';
import { selectDriveTarget } from '../tracking/drive-target';

afterEach(cleanupAsync);

test('on the way back of a round trip the ride heads for where it began', async () => {
  await startStory('home');
  turn('setDriving', false);
  startMockRide('RIDE_IN_PROGRESS', { kind: 'INTER_CITY', isRoundTrip: true });
  await renderApp();
  expect(await rider.sees('return-code', 20_000)).toBe(true);
  const bookingId = selectBookingId(store.getState()) ?? '';
  // Reads the store anew on each call, as the target changes during the test. The last place is
  // where the drive ends.
  const headsFor = () => selectDriveTarget(store.getState(), bookingId)?.places.at(-1);
  const pickup = selectBookedSourceWithId(store.getState(), bookingId);
  // Without this, the check after the turn would also pass if the target had been the pickup from
  // the start.
  expect(headsFor()).not.toEqual(pickup);
  await rider.turn('beginWayBack');
  expect(await rider.sees(/^On the way home$/, 20_000)).toBe(true);
  await eventually(() => expect(headsFor()).toEqual(pickup));
  expect(await rider.sees('end-code')).toBe(true);

  // `getByText` throws where the title is missing, so the call itself is the check. It looks the
  // drop up again each time, since the screen changes when the ride ends.
  const endsAtPickup = () => within(screen.getByTestId('trip-drop')).getByText(pickup?.title ?? '');
  expect(endsAtPickup()).toBeTruthy();
  await rider.turn('endRide', bookingId);
  expect(await rider.sees('final-fare', 20_000)).toBe(true);
  expect(endsAtPickup()).toBeTruthy();
});
