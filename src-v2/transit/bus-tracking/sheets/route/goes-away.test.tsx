import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { NOT_BOOKED } from '../../model/trip-phase';
import { BookedTripCard } from './booked-bus-cards';

const rideAt = (userNearestStopIndex: number) => {
  const model = { ...NOT_BOOKED, isCheckedIn: true, userNearestStopIndex, resolvedStops: {} };
  return <BookedTripCard model={model as never} hasEndTripCard={false} mpDispatch={async () => undefined} />;
};

test('who sits in the bus of the other direction is told so, until they travel back', async () => {
  freshApp();
  const { rerender } = renderInApp(rideAt(6));
  const told: boolean[] = [];
  for (const stop of [7, 6, 7, 6, 5, 4, 5]) {
    rerender(rideAt(stop));
    told.push(await rider.sees('bus-goes-away'));
  }
  expect(told).toEqual([false, false, false, false, true, true, false]);
});
