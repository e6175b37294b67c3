/*
 * Checks against the real store that an urgent event hides a card which was showing. Each case
 * signs in a rider, puts a card in the slice, runs its event and reads selectHomeCard again.
 */
import { changeRider } from '@/app/rider/change-rider';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { signedInRider } from '@/testing/fresh-app';
import { homeCardChosen, selectHomeCard } from './home-card-slice';

const anHourAgo = () => new Date(Date.now() - 3_600_000).toISOString();
/**
 * Two steps are needed: the booking's data is stored, and its id is made active. selectIsUrgent
 * finds uncertain rides through the active ids, so data alone would not be seen.
 */
const keep = (booking: object) => {
  dispatch(
    bookingActions.setBookingData({
      id: 'b',
      payload: { id: 'b', bookingDetails: { contents: {} }, ...booking } as never,
    }),
  );
  changeRider.addActiveBookingIds('b');
};
const friend = { sosId: 's', personId: 'p', sharerPersonId: 'p', personName: 'Meera', phoneNumber: '1' };

test.each([
  [
    'a driver waits',
    () => keep({ status: 'TRIP_ASSIGNED', rideList: [{ status: 'NEW', driverArrivalTime: anHourAgo() }] }),
  ],
  [
    'nobody has taken a booked ride',
    () => keep({ status: 'CONFIRMED', isScheduled: true, rideScheduledTime: anHourAgo(), rideList: [] }),
  ],
  [
    'a friend has raised an alarm',
    () => dispatch(sessionActions.addSosFollower({ ...friend, isAlarm: true })),
  ],
])('home shows no offer while %s', async (_, happen) => {
  await signedInRider();
  dispatch(homeCardChosen({ kind: 'offer' } as never));
  const offer = () => selectHomeCard(store.getState(), 915);
  // Proves the card was there first; otherwise the null below could have another cause than the
  // event.
  expect(offer()).toBeTruthy();
  happen();
  expect(offer()).toBeNull();
});
