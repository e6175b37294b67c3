/*
 * Shows the banner beside the pickup screen, with the store already at the `ConfirmPickup` stage,
 * then presses the banner and reads the explanation. The same press is tried at a place with gates
 * and at one without.
 */
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { AIRPORT, CARGO_VILLAGE } from '@/devtools/mock-backend/city/mock-places';
import { ConfirmPickup } from '@/places/confirm-pickup/ConfirmPickup';
import { placeAt } from '@/places/resolve/place-at';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { settled } from '@/testing/time';
import { HomeBanner } from './HomeBanner';

test.each([
  ['with gates', AIRPORT, true],
  ['without gates', CARGO_VILLAGE, false],
])('the banner of a pickup zone explains it: %s', async (_, point, hasGates) => {
  await signedInRider();
  const { location } = await settled(placeAt(point, 'source'));
  dispatch(sessionActions.setSearchedSource(location));
  dispatch(sessionActions.setIsPickup(true));
  dispatch(sessionActions.setBottomSheetStage({ stage: 'ConfirmPickup', src: 'test' }));
  renderInApp(
    <>
      <HomeBanner showHandle={false} />
      <ConfirmPickup />
    </>,
  );
  await rider.press('top_banner');
  expect(await rider.sees(/can’t stop everywhere/, 5000)).toBe(true);
  // Asked only after the sentence above has appeared, so that false means the gates go unmentioned
  // and not that the explanation is still on its way.
  expect(await rider.sees(/at the marked gates/)).toBe(hasGates);
});
