/*
 * Checks tickets that newer bookings have pushed off the first page of the backend's list. Both
 * tests seed the older ticket, let a minute pass and then seed five metro tickets, so the order of
 * these steps makes the case. One expects the screen to name the bus that runs now, the other
 * expects the phone's stored tickets to include the older journey.
 */
import { cleanupAsync, screen } from '@testing-library/react-native';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { signedInRider, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { signInAnew } from '@/testing/sign-in-anew';
import { eventually, pass, settled } from '@/testing/time';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { busExtrasOf } from '../../legs/leg-extras';
import { getCachedJourneyInfoFromMMKV } from '../../tickets/offline-tickets';
import { fetchTickets } from '../../tickets/use-ticket-data';
import { LiveTicketFlow } from './LiveTicketFlow';

afterEach(cleanupAsync);

test.each([
  ['shuttle', 'shuttle-ticket'],
  ['premium', 'premium-bus-ticket'],
] as const)(
  'the ticket for a %s that was booked days ago names the bus that has taken over while the app was closed',
  async (kind, sign) => {
    await signedInRider();
    if (kind === 'shuttle') turn('setEdition', 'rombuDuzar');
    const [journeyId = ''] = await settled(seedLiveTickets([kind]));
    // Fetched before the five metro tickets fill the first page.
    await settled(fetchTickets());
    await pass(60_000);
    // The first page of the backend's list holds five.
    await settled(seedLiveTickets(['metro', 'metro', 'metro', 'metro', 'metro']));
    const busNow = async () => {
      const bus = busExtrasOf((await settled(reloadJourney(journeyId))).legs[0]);
      return bus?.busTagNumber ?? bus?.fleetNo ?? '';
    };
    const before = await busNow();
    await settled(Promise.resolve(turn('swapShuttle')));
    const now = await busNow();
    // Proves that the swap took effect: with equal names, the last two checks would contradict
    // each other.
    expect(now).not.toBe(before);

    renderInApp(<LiveTicketFlow journeyId={journeyId} chosenAt={Date.now()} />);
    expect(await rider.sees(sign, 10_000)).toBe(true);
    await eventually(() => expect(screen.getByText(now)).toBeOnTheScreen());
    // Asked only once the new name is there, since the old one may show until then.
    expect(screen.queryByText(before)).toBeNull();
  },
);

test('who has signed in anew has the seat on their phone that they booked before five other tickets', async () => {
  await signedInRider();
  const [journeyId] = await settled(seedLiveTickets(['premium']));
  await pass(60_000);
  await settled(seedLiveTickets(['metro', 'metro', 'metro', 'metro', 'metro']));
  await signInAnew();
  // Here the first fetch after signing in comes when five newer tickets already exist.
  await settled(fetchTickets());
  expect(getCachedJourneyInfoFromMMKV().map(journey => journey.journeyId)).toContain(journeyId);
});
