/*
 * Checks that a place pressed while the stops are still loading is kept, and committed with its
 * stop once they arrive.
 */
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually } from '@/testing/time';
import { clearTransportData } from '../../network/transport-data-store';
import { getShuttleBookingState } from '../shuttle-slice';
import { ShuttleDestinationSearch } from './ShuttleDestinationSearch';

test.each([
  ['a saved place', undefined, 'saved-place-Home', 'Koramangala'],
  ['a typed one', 'Whitefield', 'place-result-0', 'Whitefield 6th Cross'],
])(
  'before the city’s stops are there, %s can be chosen, and waits for its stop',
  async (_, typed, choice, name) => {
    // The order matters: the loaded data is cleared and the next answer delayed by 8000 ms before
    // the screen renders. With the stops at hand, the press would commit at once and the check for
    // a missing destination would fail.
    await startStory('shuttle');
    clearTransportData();
    backend.delay('GET /publicTransport/data', 8000);
    renderInApp(<ShuttleDestinationSearch />);
    if (typed) await rider.type('shuttle-destination', typed);
    await rider.press(choice);
    expect(getShuttleBookingState().destination).toBeUndefined();
    await eventually(() =>
      expect(getShuttleBookingState()).toMatchObject({
        sourceStop: { name: 'MG Road Metro' },
        destinationStop: { name },
      }),
    );
  },
);
