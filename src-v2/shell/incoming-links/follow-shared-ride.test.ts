/*
 * Follows links to shared rides with a faked backend, browser and navigation, and compares what
 * was called afterwards. The tests for a signed-in rider pass the page's address to followLink and
 * vary the answer about the ride's customer, what the store knows of friends, or what holds the
 * screen meanwhile. The last test renders SignedOutLinks instead, which gets its links from the
 * launch address and from a listener.
 */
import { createElement } from 'react';
import { changeRider } from '@/app/rider/change-rider';
import { noteShownCode } from '@/app/routes/hold-front';
import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import * as links from '@/platform/links/incoming-links';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp, signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { followLink } from './follow-link';
import { SignedOutLinks } from './SignedOutLinks';

jest.mock('@/app/routes/navigate');

const page = 'https://www.rombu.example/u?vp=shareRide&rideId=ride-1';
const nila = { bookingId: 'b-1', personId: 'p-1', customerName: 'Nila', customerPhone: '1' };
const follower = { bookingId: 'b-1', personId: 'p-1', name: 'Nila', mobileNumber: '1' };

// Each row gives the backend's answer, whether a browser opens, and the expected navigation. In
// the third, the 403 sends the page to the browser, the browser fails too, and as asking again
// wouldn't help, EndInfoScreen opens. In the fourth the question itself was lost, so a toast asks
// for another try.
test.each([
  ['in the app', nila, true, ['followRide', { mode: 'RIDE', defaultFollower: follower }]],
  ['in the browser for whom the backend does not let in', refusal(403), true, undefined],
  ['not at all without either', refusal(403), false, ['EndInfoScreen', { mainTextKey: 'RideNotFound' }]],
  ['at another try where the question was lost', noNetwork, false, undefined],
])('the ride behind a shared link opens %s', async (_, details, hasBrowser, opened) => {
  await signedInRider();
  jest.mocked(navigate).mockClear();
  const browser = jest.spyOn(links, 'openInBrowser').mockReset();
  if (hasBrowser) browser.mockResolvedValue();
  else browser.mockRejectedValue(new Error('No browser'));
  backend.answer('GET /followRide/:rideId/customerDetails', details);
  followLink(page);
  await pass(10_000);
  expect(jest.mocked(navigate).mock.calls).toEqual(opened ? [opened] : []);
  expect(toasts()).toEqual(details === noNetwork ? ['SomethingWentWrongPleaseTryAgain'] : []);
  // The browser is tried after every failed answer, even where it then rejects, so only the first
  // row leaves it alone.
  expect(browser.mock.calls).toEqual(details === nila ? [] : [[page]]);
});

// The answer has no personId here, so the id has to come from what the store knows. Number '1'
// belongs to p-1 in the first two rows; in the third only '2' is known, and the id stays empty
// while the ride still opens.
test.each([
  ['who shares another ride', () => changeRider.setFollowers([{ ...follower, bookingId: 'b-0' }]), 'p-1'],
  [
    'who is a contact',
    () => changeRider.setEmergencyContacts([{ mobileNumber: '1', contactPersonId: 'p-1' }]),
    'p-1',
  ],
  [
    'whom nobody knows',
    () => changeRider.setFollowers([{ personId: 'p-2', bookingId: 'b-0', mobileNumber: '2' }]),
    '',
  ],
])('a link that names nobody opens the ride of a friend %s', async (_, know, personId) => {
  await signedInRider();
  jest.mocked(navigate).mockClear();
  know();
  backend.answer('GET /followRide/:rideId/customerDetails', { ...nila, personId: undefined });
  followLink(page);
  await pass(1000);
  expect(jest.mocked(navigate).mock.calls).toEqual([
    ['followRide', { mode: 'RIDE', defaultFollower: { ...follower, personId } }],
  ]);
});

test.each([
  ['followed in the app', nila, [1, 0]],
  ['for the browser only', refusal(403), [0, 1]],
])(
  'a shared ride that was waited for, and is %s, doesn’t cover what holds the screen',
  async (_, details, opened) => {
    await signedInRider();
    jest.mocked(navigate).mockClear();
    const browser = jest.spyOn(links, 'openInBrowser').mockReset().mockResolvedValue();
    // Counts navigations first and browser openings second, so [1, 0] means followed in the app.
    const calls = () => [jest.mocked(navigate).mock.calls.length, browser.mock.calls.length];
    backend.answer('GET /followRide/:rideId/customerDetails', details);
    backend.delay('GET /followRide/:rideId/customerDetails', 5000);
    followLink(page);
    // The screen is taken after the link was followed but before the answer, which needs 5000 ms.
    // After 7000 ms the answer is there, yet only a toast may show.
    const hideCode = noteShownCode();
    await pass(7000);
    expect([toasts(), calls()]).toEqual([['SharedWithYou'], [0, 0]]);
    // Pressing the toast's button runs the opening that was held back.
    store.getState().session.toastProps.buttons?.[0]?.onPress();
    await pass(100);
    expect(calls()).toEqual(opened);
    hideCode();
  },
);

test('a friend who isn’t signed in gets the shared ride’s page, and no other link before they are', async () => {
  freshApp();
  const browser = jest.spyOn(links, 'openInBrowser').mockReset().mockResolvedValue();
  jest.spyOn(links.incomingLinks, 'launch').mockResolvedValue(page);
  const listen = jest.spyOn(links.incomingLinks, 'listen');
  renderInApp(createElement(SignedOutLinks));
  await pass(100);
  // Plays a link that arrives while the app runs, through the callback that SignedOutLinks
  // registered. A referral needs a signed-in rider, so the browser's calls must stay at the one
  // page.
  listen.mock.calls[0]?.[0]('https://www.rombu.example/refer?referrer=x');
  await pass(100);
  expect(browser.mock.calls).toEqual([[page]]);
});
