/*
 * Runs the preference screen, the permission pill and the nudge in the app against a mock backend,
 * with time moved on by hand. The cases compare what the switches show with what was sent and what
 * is held afterwards, since these may differ while saves are under way. Phone permission and
 * backend answers are set before rendering or between steps, so the order of the lines within a
 * test matters.
 */
import { cleanupAsync, screen } from '@testing-library/react-native/pure';
import { ALL_NOTIFICATION_CATEGORIES as ALL } from '@/app/analytics/services/category-opt-ins';
import { cleverTapAnalytics } from '@/app/analytics/services/clever-tap';
import { api } from '@/app/http/api';
import { dispatch, store } from '@/app/store/store';
import { loggingOutUser } from '@/auth/session/log-out';
import { saveNotificationPreference } from '@/devtools/mock-backend/profile/preferences';
import { push } from '@/platform/push/push';
import { backend, refusal } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { phonePushes } from '@/testing/fake-notifications';
import { signedInRider, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import {
  selectPersistedNotificationCategories,
  setPersistedNotificationCategories,
} from '../notification-preference-slice';
import { NotificationNudgeSlot } from '../permission/NotificationNudgeCard';
import { NotificationPromptPill } from '../permission/NotificationPromptPill';
import { NotificationPreferences } from './NotificationPreferences';

const SAVE = 'POST /riderPreference';
const flip = (category: string) => rider.press(`notification-category-${category}`);
/**
 * Goes through the full list, so the result comes in display order, whatever the order of the
 * flips. It throws if a switch isn't on the screen.
 */
const shownOn = () =>
  ALL.filter(
    category => screen.getByTestId(`notification-category-${category}`).props.accessibilityState.checked,
  );
const backendHolds = (enabledCategories: string[]) =>
  saveNotificationPreference({ enabledCategories, osPermissionGranted: true });

beforeEach(signedInRider);
// The pure entry of the testing library doesn't unmount by itself.
afterEach(cleanupAsync);

// Each flip is a change to the list that the save before it left behind, not a list of its own.
// That is why a refused save loses only its own flip, and the later ones still count.
test('after five quick flips on a slow network, one of them refused, screen and backend hold the same list', async () => {
  const told = jest.spyOn(cleverTapAnalytics, 'setCategoryOptIns');
  phonePushes.permission = 'granted';
  renderInApp(<NotificationPreferences />);
  await pass(2000);
  backend.delay(SAVE, 3000);
  for (const category of ALL) await flip(category);
  // No save has been answered yet, so all switches still show the saved list.
  expect(shownOn()).toEqual(ALL);

  await pass(4000);
  // The refusal stands for three seconds, as long as one save takes, and so hits one of the five.
  // Payments is the category that stays on because of it.
  backend.answer(SAVE, refusal(400, 'NO', 'Not now'));
  await pass(3000);
  backend.answer(SAVE);
  // Long enough for the remaining saves, which run one after the other at three seconds each.
  await pass(20_000);

  // A refused save isn't sent again, and no flip is merged with another.
  expect(backend.sent(SAVE)).toHaveLength(5);
  expect(shownOn()).toEqual(['PAYMENTS']);
  expect(turn('savedCategories')).toEqual(['PAYMENTS']);
  expect(told).toHaveBeenLastCalledWith(['PAYMENTS']);
  expect(toasts()).toHaveLength(1);
});

test('a category that the app does not know leaves the choice as it is, and logout forgets it', async () => {
  backendHolds(['SAFETY', 'NEWSLETTER']);
  phonePushes.permission = 'granted';
  renderInApp(<NotificationPreferences />);
  await flip('ACCOUNT');
  await pass(2000);
  expect(shownOn()).toEqual(['SAFETY', 'ACCOUNT']);

  await cleanupAsync();
  loggingOutUser(dispatch);
  // Null means that no choice is known, unlike an empty list, which would mean that everything is
  // off.
  expect(selectPersistedNotificationCategories(store.getState())).toBeNull();
});

// The answer names payments, but neither expected list follows it: the choice comes from the
// device, or from the full list when the device has none.
test('an answer that can’t be read leaves the choice that the device knows; without one, all are on', async () => {
  const preference = { enabledCategories: ['PAYMENTS'], osPermissionGranted: true };
  backend.answer('GET /riderPreference', { notificationPreference: preference });
  for (const [known, expected] of [
    [null, ALL],
    [['SAFETY'], ['SAFETY']],
  ] as const) {
    dispatch(setPersistedNotificationCategories(known && [...known]));
    // Empties the query cache, so that the second round asks again instead of reusing the list of
    // the first.
    dispatch(api.util.resetApiState());
    renderInApp(<NotificationPreferences />);
    await pass(2000);
    expect(shownOn()).toEqual(expected);
    await cleanupAsync();
  }
});

// The permission is missing at first, so the flip of the safety switch is ignored. The body sent
// after the grant shows that it wasn't kept for later either.
test('switches wait for the permission; granting it keeps the earlier choice', async () => {
  backendHolds(['PAYMENTS']);
  renderInApp(<NotificationPreferences />);
  await flip('SAFETY');
  await pass(2000);
  expect(backend.sent(SAVE)).toEqual([]);

  await rider.press('notification-prompt-pill');
  await pass(2000);
  expect(backend.bodies(SAVE)).toEqual([
    {
      preferenceType: 'NOTIFICATION_PREFERENCE',
      notificationPreferenceData: { osPermissionGranted: true, enabledCategories: ['PAYMENTS'] },
    },
  ]);
});

test('where no message can arrive, nobody is asked to allow them', async () => {
  const served = jest.replaceProperty(push, 'isServed', false);
  renderInApp(<NotificationPromptPill />);
  await pass(2000);
  expect(await rider.sees('notification-prompt-pill')).toBe(false);
  // The push object is shared, so the tests after this one need the real value back.
  served.restore();
});

describe('the nudge', () => {
  test('turns on the important alerts only, thanks the rider and goes', async () => {
    renderInApp(<NotificationNudgeSlot />);
    await rider.press('notification-nudge-card');
    await pass(4000);
    expect(await rider.sees('notification-nudge-all-set')).toBe(true);
    // A rider without an earlier choice gets just the transactional categories, not the full list
    // that the screen would fall back to.
    expect(turn('savedCategories')).toEqual(['RIDE_RELATED', 'SAFETY']);
    await pass(1500);
    expect(await rider.sees('notification-nudge-all-set')).toBe(false);
  });

  test('leaves the choice of a rider who allows notifications in the phone’s settings', async () => {
    backendHolds(['PAYMENTS']);
    renderInApp(<NotificationNudgeSlot />);
    await pass(1000);
    // The permission changes while the app is in the background, as it does when the rider visits
    // the settings. Coming back is what makes the app notice.
    putAway();
    phonePushes.permission = 'granted';
    takeUp();
    await pass(1000);
    expect(await rider.sees('notification-nudge-all-set')).toBe(true);
    expect(turn('savedCategories')).toEqual(['PAYMENTS']);
  });

  // A permission that was there before the card appeared doesn't count as a new grant, so it must
  // not trigger a save.
  test('neither shows nor saves for a rider who allowed notifications before', async () => {
    phonePushes.permission = 'granted';
    renderInApp(<NotificationNudgeSlot />);
    expect(await rider.sees('notification-nudge-all-set', 2000)).toBe(false);
    expect(backend.sent(SAVE)).toEqual([]);
  });
});
