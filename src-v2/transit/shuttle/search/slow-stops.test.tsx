import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { clearTransportData } from '../../network/transport-data-store';
import { getShuttleBookingState } from '../shuttle-slice';
import { ShuttleDestinationSearch } from './ShuttleDestinationSearch';

test('however slowly the city’s stops load, a shuttle goes to the one near home', async () => {
  await startStory('shuttle');
  clearTransportData();
  backend.delay('GET /publicTransport/data', 3000);
  renderInApp(<ShuttleDestinationSearch />);
  await rider.press('saved-place-Home');
  expect(getShuttleBookingState()).toMatchObject({
    sourceStop: { name: 'MG Road Metro' },
    destinationStop: { name: 'Koramangala' },
  });
});
