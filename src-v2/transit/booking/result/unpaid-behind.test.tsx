/*
 * Closes the payment page unpaid and opens another screen over the result, to check that the
 * result's way back to the fare neither closes that screen nor gets lost. The result has to be in
 * front before `myRidesScreen` covers it.
 */
import { cleanupAsync } from '@testing-library/react-native';
import { goBack, navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';

jest.setTimeout(240_000);

const screenInFront = () => navigationRef.getCurrentRoute()?.name;
const leadsTo = (screen: string) => eventually(() => expect(screenInFront()).toBe(screen), 30_000);

afterEach(cleanupAsync);

test('a ticket that wasn’t paid closes no screen that its rider has opened meanwhile, and leads back to the fare afterwards', async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation(() => {});
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'buy-metro')));
  await rider.press('journey-info-pay-button');
  await rider.press('payment_page_pay');
  VantaFragmentView.onBackPressed('paymentPage');
  await leadsTo('paymentStatus');
  navigate('myRidesScreen', {});
  await pass(25_000);
  expect(screenInFront()).toBe('myRidesScreen');
  // Uncovers the result, which now has to give way to the fare without another press.
  goBack();
  await leadsTo('journeyDetails');
});
