import { navigationRef } from '@/app/routes/navigation-ref';
import { store } from '@/app/store/store';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';

jest.setTimeout(240_000);

test('who buys another way on the way goes on with that one, and is led to the ticket that they can cancel', async () => {
  freshApp();
  await renderApp();
  await settled(turn('openStory', 'live-metro') as Promise<void>);
  const before = store.getState().session.liveJourneyId;
  for (const press of [
    'start-journey-button',
    'journey-options-button',
    'journey-option-others',
    'public-transit-item',
    'journey-info-pay-button',
    'payment_page_pay',
    'stand-in-paid',
  ]) {
    await rider.press(press);
    await pass(2000);
  }
  await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('liveTab_homeScreen'), 30_000);
  const { liveJourneyId } = store.getState().session;
  expect(liveJourneyId).not.toBe(before);
  expect(turn('boughtJourneys')).toContainEqual(expect.objectContaining({ id: liveJourneyId }));
  expect(toasts()).toContain('EarlierTicketIsValid');
  await rider.press(/^Show it$/);
  await eventually(() =>
    expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ journeyId: before }),
  );
});
