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
  expect(backend.sent('POST /ads/config')[0]?.headers.get('token')).toBeTruthy();

  unmount();
  dispatch(logOut());
  held[0]?.answer([{ placement_code: 'ticket_screen', items: [{ campaign_id: 'for-asha' }] }]);
  await pass(1000);
  expect(selectIsAdConfigLoaded(store.getState())).toBe(false);
});
