/*
 * Checks that stored journeys whose legs lack `bookingStatus` do no harm to the other stored ones.
 * Each test writes such data to storage first and then reads it through the app's own modules: the
 * journey slice in one, the offline tickets in the other.
 */
import { metroJourney } from '@/api/samples/journeys';
import { setStringItem } from '@/app/storage/storage';
import { keyValueStore } from '@/platform/storage/key-value-store';

/** As an earlier release may have kept it, which knew less of a leg than this one needs. */
const older = (journey: typeof metroJourney) => ({
  ...journey,
  legs: journey.legs.map(({ bookingStatus: _, ...leg }) => leg),
});

test('a journey that an earlier release has kept with less counts as not loaded, and the others stay', async () => {
  const state = { older: older(metroJourney), whole: metroJourney };
  keyValueStore.set('saved_state_journey', JSON.stringify({ version: 1, isKeyed: true, state }));
  // Imported here and not at the top, because a static import would run before the state above is
  // written.
  await import('./journey-slice');
  const { store } = await import('@/app/store/store');
  // The incomplete journey keeps its key but has no legs, while the whole one keeps all of its
  // own.
  const { older: emptied, whole } = store.getState().journey;
  expect([emptied?.legs.length, whole?.legs.length]).toEqual([0, metroJourney.legs.length]);
});

test('a ticket that an earlier release has kept with less doesn’t take the others along', async () => {
  const { addJourneyToMMKV, getCachedJourneyInfoFromMMKV } = await import('../tickets/offline-tickets');
  const { booked, legBy, sampleJourney } = await import('@/devtools/journey-simulation/sample-legs');
  setStringItem('cached_journeys', JSON.stringify([older(metroJourney)]));
  const createdAt = new Date().toISOString();
  const legs = [legBy('Metro', 0, { tickets: ['code'] }, { bookingStatus: booked('FRFSTicket ACTIVE') })];
  addJourneyToMMKV({ ...sampleJourney, journeyId: 'good', createdAt, journeyStatus: 'CONFIRMED', legs });
  // The new ticket must be stored although the list already held an unreadable one, which is left
  // out.
  expect(getCachedJourneyInfoFromMMKV().map(({ journeyId }) => journeyId)).toEqual(['good']);
});
