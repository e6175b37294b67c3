/*
 * Checks how remote texts and built-in ones are chosen between, and which picture a draw leads to.
 * The first test runs the hook in a fresh app with a signed-in rider; the second calls a plain
 * function and needs neither.
 */
import { changeRider } from '@/app/rider/change-rider';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { freshApp, signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { cancellationImageOf } from './CancellationRideImage';
import { useGetRemoteConfigTexts } from './cancellation-texts';

const ON_NEXT_RIDE = 'fee will be charged as a cancellation fee on your next ride.';
/**
 * English empties both texts on purpose: one may be empty, the other may not. Hindi sets only the
 * first.
 */
const remote = JSON.stringify({
  en: { cancellation_fee_on_next_ride_text: '', choose_ride_cancellation_fee_info_modal_text: '' },
  hi: { cancellation_fee_on_next_ride_text: 'शुल्क' },
});

beforeEach(freshApp);

// Tamil has no entry and takes the empty English text, so '' is expected. Null and unreadable JSON
// lead to the built-in words instead.
test.each([
  ['HINDI', remote, 'शुल्क'],
  ['TAMIL', remote, ''],
  ['HINDI', '{"hi":{"cancellation_fee_on_next_ride_text":null}}', ON_NEXT_RIDE],
  ['HINDI', 'no JSON', ON_NEXT_RIDE],
] as const)('the fee text in %s of %s', async (language, json, text) => {
  await signedInRider();
  const payload = { ...selectUserProfile(store.getState()), language } as never;
  changeRider.setProfile(payload);
  // Set before the hook is rendered, since the result is read right after the first render.
  remoteConfig.setText('customer_cancellation_texts', json);
  expect(renderHookInApp(useGetRemoteConfigTexts).result.current.getCancellationTexts).toMatchObject({
    cancellationFeeOnNextRideText: text,
    chooseRideCancellationFeeInfoText: 'Includes charges from your previous cancellations or no-shows.',
  });
});

// The draws of 40 and 41 lie on either side of the share of 40, which itself still belongs to the
// general picture.
test.each([
  [40, 'BIKE_PLUS', 'general'],
  [41, 'BIKE_PLUS', 'bike'],
  [41, 'E_RICKSHAW', 'auto'],
  [41, undefined, 'cab'],
])('a draw of %d for %s shows the %s picture', (draw, variant, image) => {
  const images = {
    cancellationStaggerPct: 40,
    img_c: 'general',
    img_auto: 'auto',
    img_bike: 'bike',
    img_cab: 'cab',
  };
  expect(cancellationImageOf(images, draw, variant)).toBe(image);
});
