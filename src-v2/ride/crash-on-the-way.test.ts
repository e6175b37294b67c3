/*
 * Plays a whole ride and, at each store change, compares the state in memory with the copy in
 * `keyValueStore`. `wayBack` cuts both down to the same few fields, so other differences don't
 * count. Mismatches gather in `lost` and are judged after the last step, so one run shows them
 * together.
 */
import { selectRider } from '@/app/rider/user-selectors';
import { type AppState, store } from '@/app/store/store';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { riderId, startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { rideWay } from '@/testing/ways/ride-way';
import { take } from '@/testing/ways/way';

jest.setTimeout(240_000);

/**
 * A slice that isn't saved yet gives undefined, since '{}' parses to an object without `state`.
 */
const copyOf = <Slice extends keyof AppState>(slice: Slice): AppState[Slice] | undefined =>
  JSON.parse(keyValueStore.getString(`saved_state_${slice}`) ?? '{}').state;

/** The parts of the saved state from which a restart finds the rider's step again. */
function wayBack({ user, search, booking, session }: Partial<AppState>) {
  const { searchId, bookingId, confirmedEstimateId, awaitedBookingId, selectedPaymentMethod } =
    user?.[riderId()] ?? {};
  const { selectedItemIds, customerTip, estimatesStarted } = search?.[searchId ?? ''] ?? {};
  // What was asked for counts only once `estimatesStarted` is set.
  return {
    stage: session?.bottomSheetStage,
    ids: { searchId, confirmedEstimateId, awaitedBookingId, bookingId },
    asked: estimatesStarted && { selectedItemIds, customerTip, selectedPaymentMethod },
    rideId: booking?.[bookingId ?? '']?.rideId,
  };
}

test('a crash at any moment of a ride finds on the device what leads back to it', async () => {
  await startStory(rideWay.story);
  await renderApp();
  const lost: object[] = [];
  // Listeners run synchronously on a dispatch, so a save put off until later counts as lost.
  const stop = store.subscribe(() => {
    const now = JSON.stringify(wayBack(store.getState()));
    const saved = JSON.stringify(
      wayBack({
        user: copyOf('user'),
        search: copyOf('search'),
        booking: copyOf('booking'),
        session: copyOf('session'),
      }),
    );
    if (saved !== now) lost.push({ now, saved });
  });
  for (const step of rideWay.steps) await take(step, rider);
  stop();
  // Shows that the ride really ended. A ride that stalled early could leave `lost` empty too.
  expect(selectRider(store.getState()).bookingId).toBeNull();
  expect(lost).toEqual([]);
});
