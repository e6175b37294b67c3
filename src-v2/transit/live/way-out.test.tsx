import { act } from '@testing-library/react-native';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { store } from '@/app/store/store';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { goToLiveJourney } from '../booking/result/exits';

jest.setTimeout(240_000);

const followed = () => store.getState().session.liveJourneyId;
const route = () => navigationRef.getCurrentRoute();

async function pressAll(...ids: string[]) {
  for (const id of ids) {
    await rider.press(id);
    await pass(2000);
  }
}

test('who buys another way on the way goes on with that one alone, and is led to the ticket that they can cancel', async () => {
  freshApp();
  await renderApp();
  await settled(turn('openStory', 'live-metro') as Promise<void>);
  const before = followed() ?? '';
  await pressAll('start-journey-button', 'journey-options-button', 'journey-option-others');
  await pressAll('public-transit-item', 'journey-info-pay-button', 'payment_page_pay', 'stand-in-paid');
  await eventually(() => expect(route()?.name).toBe('liveTab_homeScreen'), 30_000);
  expect(followed()).not.toBe(before);
  expect(turn('boughtJourneys')).toContainEqual(expect.objectContaining({ id: followed() }));
  expect(toasts()).toContain('EarlierTicketIsValid');
  await rider.press(/^Show it$/);
  await eventually(() => expect(route()?.params).toMatchObject({ journeyId: before }));

  act(() => navigate('liveTab_homeScreen', {}));
  await pressAll(
    'close-button',
    'journey-options-button',
    'journey-option-complete',
    'journey-confirm-button',
  );
  await eventually(() => expect(followed()).toBeNull());
  act(putAway);
  act(takeUp);
  await pass(10_000);
  expect(followed()).toBeNull();
  act(() => goToLiveJourney(before));
  await pass(2000);
  expect(followed()).toBe(before);
});
