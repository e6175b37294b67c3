/*
 * Plays four stories in which a rider presses a button whose call is answered slowly, and opens
 * the safety tools before the answer is there. Each row gives the story, a way to the right
 * screen, the buttons to press and the call to hold back. When the late answer has come, the
 * safety tools must still be in front and no payment page may be open.
 */
import { act } from '@testing-library/react-native';
import { navigate } from '@/app/routes/navigate';
import { getCurrentScreenRoute } from '@/app/routes/navigation-ref';
import { selectIsPaymentPageOpen } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { productOf } from '@/devtools/mock-backend/passes/passes-on-sale';
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { lastMidnightInIndia } from '@/transit/passes/pass-dates';

// Camera, permissions, photos and files are faked together, since the row for a pass takes a photo
// before it can order.
jest.mock('@/platform/camera/CameraPreview', () => require('@/testing/fake-camera').camera);
jest.mock('@/platform/permissions/media-permissions', () => require('@/testing/fake-camera').permissions);
jest.mock('@/platform/photos/photo-picker', () => require('@/testing/fake-camera').photos);
jest.mock('@/platform/files/base64-file', () => require('@/testing/fake-camera').base64File);
jest.mock('@/platform/files/form-part', () => require('@/testing/fake-camera').formPart);

const SLOW_MS = 8000;
const goTo = (...target: Parameters<typeof navigate>) => act(() => navigate(...target));

test.each<[string, string, () => void, string[], string]>([
  [
    'a journey’s skipped rating',
    'journey-feedback',
    () => {},
    ['skip-to-home'],
    'POST /frontend/notifyEvent',
  ],
  ['a saved profile', 'profile', () => goTo('updateMyProfile'), ['save-profile'], 'POST /profile'],
  [
    'the order for a pass',
    'buy-pass',
    () => goTo('takePhoto', { selectedPass: productOf('GOLD'), startDate: lastMidnightInIndia() }),
    ['pass-capture-photo', 'pass-confirm-and-pay'],
    'POST /multimodal/pass/v2/:id/select',
  ],
  [
    'the booking of a ticket',
    'buy-metro',
    () => {},
    ['journey-info-pay-button'],
    'POST /frfs/quote/v2/:id/confirm',
  ],
])('%s that comes late leads nobody away from their safety tools', async (_, story, open, presses, call) => {
  await startStory(story);
  await renderApp();
  await pass(5000);
  open();
  await pass(2000);
  // Calls from the start of the app are forgotten, so that the count below covers just the
  // presses.
  backend.forgetSent();
  // The delay is set after the screens have loaded, so it holds back the call under test and not
  // the way to it.
  backend.delay(call, SLOW_MS);
  for (const button of presses) await rider.press(button);
  await pass(500);
  // Proves that the call went out before the rider moves on. Without this, a button that did
  // nothing would pass the test.
  expect(backend.sent(call)).toHaveLength(1);
  goTo('safetyTools', {});
  // 40 seconds: the answer comes after 8, and the rest leaves time for whatever it might set off.
  await pass(5 * SLOW_MS);
  expect([getCurrentScreenRoute(), selectIsPaymentPageOpen(store.getState())]).toEqual([
    'safetyTools',
    false,
  ]);
});
