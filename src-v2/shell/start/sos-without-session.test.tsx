import { selectToken } from '@/app/rider/auth-slice';
import { store } from '@/app/store/store';
import { SafetyListener } from '@/ride/safety/SafetyListener';
import { activateSos } from '@/safety/sos/countdown';
import { markSosSafe } from '@/safety/sos/mark-safe';
import { selectSosStage } from '@/safety/sos/sos-slice';
import { backend, refusal } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { riderId, startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass, settled } from '@/testing/time';
import { watchFailedCalls } from './watch-failed-calls';

test('an SOS that can’t be sent since the session has ended stays on the screen until the rider is safe', async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  watchFailedCalls();
  fakeLocationService();
  await startStory('safety');
  const token = riderId();
  renderInApp(<SafetyListener />);
  await pass(1000);
  activateSos('test', { isRideEnded: false });
  backend.answer('*', refusal(401, 'INVALID_TOKEN'));
  await pass(10_000);
  expect([selectToken(store.getState()), selectSosStage(store.getState())]).toEqual([token, 'Activated']);

  await settled(markSosSafe());
  await pass(5000);
  expect([selectToken(store.getState()), selectSosStage(store.getState())]).toEqual([null, 'DeActivated']);
});
