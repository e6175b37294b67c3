/*
 * Checks that an SOS raised before the app was restarted is picked up again, even if the first
 * lookup fails. The phone's storage holds the alarm's id and the mock backend the alarm itself;
 * the listener has to bring the two together and resume sharing the location.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { setArrayItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { mockAlarms } from '@/devtools/mock-backend/safety/mock-alarms';
import { selectSos } from '@/safety/sos/sos-slice';
import { backend, noNetwork } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { SafetyListener } from './SafetyListener';

const LOOK = 'GET /sos/getDetailsByPerson/:status';

test('an SOS of this phone that has outlived the last session goes on after signing in, and is looked for only once', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const service = fakeLocationService();
  await startStory('safety');
  const { id } = mockAlarms.add({});
  // Both this id and the failing answer must be in place before the listener mounts, as it looks
  // for the alarm from then on.
  setArrayItem('RAISED_SOS_IDS', [id]);
  backend.answer(LOOK, noNetwork);
  renderInApp(<SafetyListener />);
  await pass(1000);
  expect(selectSos(store.getState()).sosStage).toBe('DeActivated');
  // Lifts the failure without mounting again, so what follows shows that the listener retries by
  // itself.
  backend.answer(LOOK);
  await pass(8000);
  expect(selectSos(store.getState())).toMatchObject({ sosStage: 'Activated', sosId: id });
  expect([selectLocationSharingContext(store.getState())?.sosId, service.isRunning]).toEqual([id, true]);

  await cleanupAsync();
  // Clears the record of requests, so that the count below covers the second mount alone. The
  // store still holds the active SOS, which is why no new lookup is due.
  backend.forgetSent();
  renderInApp(<SafetyListener />);
  await pass(8000);
  expect(backend.calls(LOOK)).toEqual([]);
});
