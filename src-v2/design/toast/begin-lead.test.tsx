/*
 * Plays a press that has to wait, with the whole app rendered: `beginLead` notes the place, the
 * rider does something meanwhile, and then the lead either opens the page or offers it in a toast.
 * Both tables run the same steps and differ in what happens in between. The `pure` import doesn't
 * clean up by itself, so `afterEach` does, after it has let go of whatever was held in front.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { setToken } from '@/app/rider/auth-slice';
import { holdFront, noteShownCode, releaseFront } from '@/app/routes/hold-front';
import { goBack, navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { beginLead } from './begin-lead';

const front = () => navigationRef.getCurrentRoute()?.name;
/**
 * Reads the store directly, so it tells at once whether a message stands, without time having to
 * pass.
 */
const offered = () => store.getState().session.toastProps.visible;
const openPage = () => navigate('myRidesScreen');

const atHome = () => {};
const atProfile = () => navigate('profileTab_homeScreen');
const beginSearch = () => gotoStage(BottomSheetStage.Search, 'test');
const payNow = (isPaying: boolean) => dispatch(sessionActions.setPaymentSdkActive(isPaying));

/**
 * Undoes what a test has put in front. It may run a second time here, after a row that has already
 * let go by itself.
 */
let putBack = () => {};
beforeEach(async () => {
  await startStory('home');
  await renderApp();
  await pass(2000);
});
afterEach(async () => {
  act(putBack);
  putBack = () => {};
  await cleanupAsync();
});

const holdBySos = () => {
  holdFront();
  putBack = releaseFront;
};
const showCode = () => {
  putBack = noteShownCode();
};

describe('what a rider presses and has to wait for', () => {
  // The code's row calls `putBack` through a function of its own, since the table is built before
  // `showCode` sets it. A search begun from the profile tab leaves the rider's place as it was;
  // begun at home, as in the next table, it doesn't.
  test.each<[string, where: () => void, ...meanwhile: (() => void)[]]>([
    ['stays where they are', atHome],
    ['opens something and closes it again', atHome, () => navigate('emergencyHelplines'), goBack],
    ['looks at another tab and returns', atHome, atProfile, () => navigate('homeTab_homeScreen')],
    ['ends the SOS that was in front', holdBySos, releaseFront],
    ['closes the ticket’s code that was in front', showCode, () => putBack()],
    ['has their search move on underneath', atProfile, beginSearch],
  ])('opens for who %s', async (_, where, ...meanwhile) => {
    act(where);
    await pass(500);
    // Has to come before the turns, as the place is noted here.
    const lead = beginLead();
    for (const turn of meanwhile) {
      act(turn);
      await pass(2000);
    }
    act(() => expect(lead(openPage, 'Help')).toBe(true));
    await pass(500);
    expect([front(), toasts()]).toEqual(['myRidesScreen', []]);
  });

  test.each<[string, where: () => void, meanwhile: () => void]>([
    ['has opened another screen', atHome, () => navigate('emergencyHelplines')],
    ['is on another tab', atHome, atProfile],
    ['has begun a search', atHome, beginSearch],
    ['has called for help', atProfile, holdBySos],
    ['shows a ticket’s code', atProfile, showCode],
    [
      'is paying',
      atProfile,
      () => {
        payNow(true);
        putBack = () => payNow(false);
      },
    ],
  ])('is only offered to who %s', async (_, where, meanwhile) => {
    act(where);
    await pass(500);
    const lead = beginLead();
    act(meanwhile);
    await pass(2000);
    // Taken after the turn, since a refused lead must leave the rider where that turn has brought
    // them.
    const before = front();
    act(() => expect(lead(openPage, 'Help')).toBe(false));
    await pass(1000);
    expect([front(), toasts()]).toEqual([before, ['Help']]);
    // The offer keeps the same `open`, so its button leads where the press would have.
    await rider.press('toast-button');
    await pass(500);
    expect(front()).toBe('myRidesScreen');
  });
});

test('what only leads home or back is offered to nobody, nor is anything to the next rider', async () => {
  const [leadHome, lead] = [beginLead(), beginLead()];
  act(atProfile);
  act(() => void leadHome(openPage));
  // The other rider is noticed before anything else, so even a lead with words offers nothing.
  act(() => void dispatch(setToken('next')));
  act(() => void lead(openPage, 'Help'));
  await pass(500);
  expect(front()).not.toBe('myRidesScreen');
  expect(toasts()).toEqual([]);
});

test('the second of two taps is offered nothing, and a new press takes back what was offered', async () => {
  // Both begin on the same screen. The first opens the page; 300 ms later the second finds its
  // place gone, but counts as a second tap, being within 1000 ms. It opens the page again instead
  // of offering it.
  const taps = [beginLead(), beginLead()];
  for (const lead of taps) {
    act(() => void lead(openPage, 'Help'));
    await pass(300);
  }
  expect([front(), toasts()]).toEqual(['myRidesScreen', []]);

  const late = beginLead();
  act(atProfile);
  await pass(2000);
  act(() => void late(openPage, 'Help'));
  expect(offered()).toBe(true);
  const next = beginLead();
  // Still in its place, it leads on and takes back the message about the same words, `Help`.
  act(() => void next(openPage, 'Help'));
  expect(offered()).toBe(false);
});
