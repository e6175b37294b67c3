/*
 * Checks that skipping a vehicle drops the one on screen, not one that was awaited just before.
 * Two buses are reported in turn to a running tracker, each replacing the other, and the skip is
 * then read back from the stored progress.
 */
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { startStory } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { selectLiveJourney } from '../../../journey/live-journey-slice';
import { findLeg } from '../../../journey/live-leg';
import { journeyActionsFor, refreshStoredJourney } from '../journey-actions';
import { trackerOf } from './journey-tracker';

const BUS_LEG = '3';

test('"Take the next one" lets go the bus on screen, also one that came close behind another', async () => {
  await startStory('live-metro');
  const journeyId = store.getState().session.liveJourneyId ?? '';
  await settled(refreshStoredJourney(journeyId));
  const tracker = trackerOf(journeyId);
  const stop = tracker.start();
  const { stopCode = '' } = findLeg(tracker.getLegs(), BUS_LEG)?.staticInfo.origin ?? {};
  const awaited = () => findLeg(tracker.getLegs(), BUS_LEG)?.realTimeInfo.awaitedVehicle?.vehicleId;
  // The ETAs differ by 10 seconds, less than the drift the tracker ignores, so only the changed id
  // makes it store the second bus.
  for (const [id, eta] of [
    ['first', 9000],
    ['second', 9010],
  ] as const) {
    const vehicle = { id, stopsInformation: [{ stopCode, sequenceNumber: 1, eta }] };
    tracker.setVehicles({ at: serverNow(), byLeg: { [BUS_LEG]: [vehicle] } });
    // A new awaited vehicle alone isn't a change of state, and figures may wait up to five
    // seconds; a rebuild shows it at once.
    tracker.rebuild();
    expect(awaited()).toBe(id);
  }
  await settled(journeyActionsFor(journeyId).skipCurrentVehicle(BUS_LEG));
  const { progress } = selectLiveJourney(store.getState(), journeyId);
  expect(progress[BUS_LEG]?.skippedVehicles).toEqual([expect.objectContaining({ vehicleId: 'second' })]);
  stop();
});
