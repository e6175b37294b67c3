import { setAdConfigUrl } from '@/app/http/ad-urls';
import { logOut } from '@/app/rider/auth-slice';
import { dispatch, store } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { selectIsAdConfigLoaded } from '../ad-config-slice';
import { AdConfigFetch } from './use-ad-config-fetch';

test('ads that arrive after their rider has logged out are kept for nobody', async () => {
  await signedInRider();
  setAdConfigUrl('https://ads.test/ads/config');
  const held = backend.hold('POST /ads/config');
  const { unmount } = renderInApp(<AdConfigFetch />);
  await pass(1000);
  expect(held).toHaveLength(1);
  const [asked] = held;
  expect(asked?.headers.get('token')).toBeTruthy();
  // The edition's own, since neither a test nor a browser has an installed package.
  expect(asked?.headers.get('x-package')).toBe('in.velkarombu.rider');
  expect(asked?.body.package_name).toBe('in.velkarombu.rider');

  unmount();
  dispatch(logOut());
  asked?.answer([{ placement_code: 'ticket_screen', items: [{ campaign_id: 'for-asha' }] }]);
  await pass(1000);
  expect(selectIsAdConfigLoaded(store.getState())).toBe(false);
});
