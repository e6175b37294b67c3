/*
 * Checks what AdConfigFetch leaves behind when the rider or the component goes away: a late answer
 * must not fill the store, and the shared vehicleAd must be empty after unmounting.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { setAdConfigUrl } from '@/app/http/ad-urls';
import { logOut } from '@/app/rider/auth-slice';
import { dispatch, store } from '@/app/store/store';
import { vehicleAd } from '@/maps/markers/vehicle-ad';
import { backend } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { selectIsAdConfigLoaded, setAdConfig } from '../ad-config-slice';
import { AdConfigFetch } from './use-ad-config-fetch';

// The library's pure entry does not clean up after a test by itself.
afterEach(cleanupAsync);

test('ads that arrive after their rider has logged out are kept for nobody', async () => {
  await signedInRider();
  setAdConfigUrl('https://ads.test/ads/config');
  // The request is held open so that the logout can come between question and answer.
  const held = backend.hold('POST /ads/config');
  const { unmount } = renderInApp(<AdConfigFetch />);
  await pass(1000);
  expect(held).toHaveLength(1);
  const [asked] = held;
  expect(asked?.headers.get('token')).toBeTruthy();
  // The edition's own, since neither a test nor a browser has an installed package.
  expect(asked?.headers.get('x-package')).toBe('in.velkarombu.rider');
  expect(asked?.body.package_name).toBe('in.velkarombu.rider');

  // With the hook unmounted first, only the module's own logout listener is left to have the
  // answer dropped.
  unmount();
  dispatch(logOut());
  asked?.answer([{ placement_code: 'ticket_screen', items: [{ campaign_id: 'for-asha' }] }]);
  await pass(1000);
  expect(selectIsAdConfigLoaded(store.getState())).toBe(false);
});

test('the vehicles on all maps wear the pictures of the map’s ad', async () => {
  await signedInRider();
  const badge = { image: 'https://ads.test/badge', vehicle_images: { auto: 'https://ads.test/auto' } };
  // The ad goes straight into the store, so this test needs no answer from the server.
  dispatch(setAdConfig([{ placement_code: 'map_vehicle_ad', items: [{ badge }] }]));
  const { unmount } = renderInApp(<AdConfigFetch />);
  expect(vehicleAd.get()).toMatchObject(badge);
  unmount();
  expect(vehicleAd.get()).toBeUndefined();
});
