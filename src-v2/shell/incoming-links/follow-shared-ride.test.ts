import { navigate } from '@/app/routes/navigate';
import * as links from '@/platform/links/incoming-links';
import { backend, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { followLink } from './follow-link';

jest.mock('@/app/routes/navigate');

const page = 'https://www.rombu.example/u?vp=shareRide&rideId=ride-1';
const nila = { bookingId: 'b-1', personId: 'p-1', customerName: 'Nila', customerPhone: '1' };
const follower = { bookingId: 'b-1', personId: 'p-1', name: 'Nila', mobileNumber: '1' };

test.each([
  ['in the app', nila, true, ['followRide', { mode: 'RIDE', defaultFollower: follower }]],
  ['in the browser for whom the backend does not let in', refusal(403), true, undefined],
  ['not at all without either', refusal(403), false, ['EndInfoScreen', { mainTextKey: 'RideNotFound' }]],
])('the ride behind a shared link opens %s', async (_, details, hasBrowser, opened) => {
  await signedInRider();
  jest.mocked(navigate).mockClear();
  const browser = jest.spyOn(links, 'openInBrowser').mockReset();
  if (hasBrowser) browser.mockResolvedValue();
  else browser.mockRejectedValue(new Error('No browser'));
  backend.answer('GET /followRide/:rideId/customerDetails', details);
  followLink(page);
  await pass(1000);
  expect(jest.mocked(navigate).mock.calls).toEqual(opened ? [opened] : []);
  expect(browser.mock.calls).toEqual(details === nila ? [] : [[page]]);
});
