/*
 * Checks the referral link, the messages that are shared and the opening of Google Maps. Sharing
 * and opening are mocked, so the tests read the message or address that would have left the app.
 * The helper shared gives the message of the latest call, so it has to be asked before the next
 * one is shared.
 */
import '@/app/session/session-slice';
import { holdTexts } from '@/i18n/held-texts';
import { openOutside } from '@/platform/links/incoming-links';
import { shareText } from '@/platform/share/share-text';
import { openGoogleMapsNavigation, openGoogleMapsWalking } from './google-maps';
import { generateReferralLink } from './referral-link';
import { getMerchantSuffix, shareApp, shareRideInvite } from './share-invite';

jest.mock('@/platform/share/share-text', () => ({ shareText: jest.fn(async () => 'shared') }));
jest.mock('@/platform/links/incoming-links', () => ({ openOutside: jest.fn(async () => {}) }));
const shared = () => jest.mocked(shareText).mock.lastCall?.[0].message;

test('an invitation carries the code so that the app store hands it back whole', () => {
  const link = generateReferralLink('bangalore', 'share', 'referral', 'refer', 'ASHA 20');
  // The = and & between the pairs are escaped as %3D and %26, so that the outer address sees a
  // single referrer value.
  expect(link).toMatch(/^https:\/\/[^/]+\/refer\?referrer=utm_source%3Dbangalore%26utm_medium%3Dshare%26/);
  expect(link).toContain('utm_campaign%3DASHA%2020%26');
  // Reads the link in two steps: the first decoding gives back utm_campaign=ASHA 20 among the
  // pairs, the second splits them.
  const pairs = new URLSearchParams(new URL(link).searchParams.get('referrer') ?? '');
  expect(Object.fromEntries(pairs)).toEqual({
    utm_source: 'bangalore',
    utm_medium: 'share',
    utm_term: 'referral',
    utm_content: 'refer',
    utm_campaign: 'ASHA 20',
    anid: 'admob',
  });
});

test('the app is shared in the edition’s words, with the code only where it is wanted and there is one', async () => {
  await shareApp('bangalore', 'ASHA', 'Velka Rombu', true);
  expect(shared()).toMatch(/Velka Rombu.*\nReferral Code : \*ASHA\*\n\nhttps:/s);
  // A blank code and an unwanted link must each be enough to leave out the referral part.
  for (const [code, isWanted] of [
    [' ', true],
    ['ASHA', false],
  ] as const) {
    await shareApp('bangalore', code, 'Harnok Rides', isWanted);
    expect(shared()).toContain('Harnok Rides');
    // An unknown key would be shown as it is, so the absence of ShareAppMessage proves that the
    // default text was found.
    expect(shared()).not.toMatch(/Referral|https|ShareAppMessage/);
  }
  expect(getMerchantSuffix('Quillo')).toBe('Sarnith');
  // Objects inherit toString, which must not pass for an edition with a suffix.
  expect(getMerchantSuffix('toString')).toBe('Default');
});

test('others can follow a ride; a failure to share the app stays silent', async () => {
  const ride = {
    currentCity: 'bangalore',
    appName: 'Rombu',
    driverName: 'Ravi',
    vehicleNumber: 'KA01',
    trackLink: 'https://track.example/1',
  };
  await shareRideInvite({ ...ride, referralCode: 'ASHA', shareReferralLink: true });
  expect(shared()).toMatch(/Ravi.*KA01.*track\.example\/1\n\n.*ASHA/s);
  await shareRideInvite({ ...ride, referralCode: '  ', shareReferralLink: true });
  // The message gets a blank line only before the referral part.
  expect(shared()).not.toContain('\n\n');

  const failure = jest.spyOn(console, 'error').mockImplementation();
  // share catches this error, so the caller gets false and the log one entry.
  jest.mocked(shareText).mockRejectedValueOnce(new Error('no sheet'));
  await expect(shareApp('bangalore', '', 'Rombu', false)).resolves.toBe(false);
  expect(failure).toHaveBeenCalledTimes(1);
});

test('what is shared in Arabic has no invisible marks, which other apps would take for a part of the link', async () => {
  holdTexts('ARABIC', { shareRideInviteMessage: 'تابع رحلتي: {2}' });
  const ride = { currentCity: 'bangalore', appName: 'Rombu', driverName: 'Ravi', vehicleNumber: 'KA01' };
  const trackLink = 'https://track.example/1';
  await shareRideInvite({ ...ride, trackLink, referralCode: '', shareReferralLink: false });
  // A mark left around the link would cling to the last word and make it differ.
  expect(shared()?.split(' ').at(-1)).toBe(trackLink);
  holdTexts('ENGLISH', {});
});

test('the way is shown only between places that are known', () => {
  const warning = jest.spyOn(console, 'warn').mockImplementation();
  // A latitude of 0, a missing longitude and a missing destination each bring one warning, hence
  // three.
  openGoogleMapsWalking({ originLat: 0, originLng: 77.5, destinationLat: 12.9, destinationLng: 77.6 });
  openGoogleMapsNavigation({ lat: 12.9 });
  openGoogleMapsNavigation(undefined);
  expect(warning).toHaveBeenCalledTimes(3);
  expect(openOutside).not.toHaveBeenCalled();

  openGoogleMapsWalking({ originLat: 12.8, originLng: 77.5, destinationLat: 12.9, destinationLng: 77.6 });
  openGoogleMapsNavigation({ lat: 12.9, lng: 77.6 }, undefined, 'driving');
  const opened = jest.mocked(openOutside).mock.calls.map(([address]) => new URL(address).searchParams);
  expect(opened[0]?.get('origin')).toBe('12.8,77.5');
  expect(opened.map(query => query.get('travelmode'))).toEqual(['walking', 'driving']);
});
