/*
 * Checks that a press on the book button neither opens the next screen nor stays silent while the
 * place's starting points couldn't be loaded. Once the backend answers, the same press offers the
 * jetties, and the chosen one goes along to the next screen.
 */
import { cleanupAsync } from '@testing-library/react-native';
import type { TicketPlace } from '@/api/entities/transit/ticket-places';
import { navigate } from '@/app/routes/navigate';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { EventDetailsScreen } from './EventDetailsScreen';

// Navigation is only recorded, so the details screen stays mounted for the second press.
jest.mock('@/app/routes/navigate');
afterEach(async () => {
  await cleanupAsync();
  jest.clearAllMocks();
});

test.each([
  ['refuses', refusal(500)],
  ['is out of reach', noNetwork],
])('a boat isn’t sold before its jetty is chosen, if the place %s at first', async (_, answer) => {
  await signedInRider();
  const lake = { id: 'lake', name: 'Lake', status: 'Active', placeType: 'Boating' } as TicketPlace;
  backend.answer('GET /ticket/place/lake/', answer);
  renderInApp(<EventDetailsScreen place={lake} />);
  await pass(60_000);
  await rider.press('book-event-tickets');
  await pass(60_000);
  // Compared together and whole: exactly one toast, and no navigation at all.
  expect([toasts(), jest.mocked(navigate).mock.calls]).toEqual([['StartingPointsNotLoaded'], []]);
  backend.answer('GET /ticket/place/lake/');
  await rider.press('book-event-tickets');
  await rider.press('sub-place-island-jetty');
  expect(navigate).toHaveBeenCalledWith('ChooseCategories', {
    place: lake,
    subPlaceId: 'island-jetty',
    subPlaceName: 'Island jetty',
  });
});
