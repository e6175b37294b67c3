/*
 * Feeds the notice a series of stop positions in one mounted component, since its answer depends
 * on the positions that came before.
 */
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { NOT_BOOKED } from '../../model/trip-phase';
import { GoesAwayNotice } from './booked-bus-cards';

const rideAt = (userNearestStopIndex: number) => {
  const resolvedStops = { destinationName: 'Domlur' };
  const model = { ...NOT_BOOKED, userNearestStopIndex, resolvedStops, routeShortName: '201' };
  return <GoesAwayNotice model={model as never} />;
};

test('who sits in the bus of the other direction is told how to turn round, until they travel back', async () => {
  freshApp();
  const { rerender } = renderInApp(rideAt(6));
  const told: boolean[] = [];
  // The ride starts at 6. Going from 7 to 6 is one stop back and stays quiet; 5 is two back from
  // 7, and the final 5 is a step forward from 4.
  for (const stop of [7, 6, 7, 6, 5, 4, 5]) {
    rerender(rideAt(stop));
    told.push(await rider.sees(/^For Domlur, take the 201 across the road\.$/));
  }
  expect(told).toEqual([false, false, false, false, true, true, false]);
});
