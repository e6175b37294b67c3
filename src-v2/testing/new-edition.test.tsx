/*
 * Runs the app under an invented edition, `madeUp`, to show that its screens follow the
 * configuration and not a list of known names. The two mocks add the name and its settings, and
 * `openStory` then starts the edition in Amsterdam. One test takes the whole app through a ride,
 * looking for foreign texts after each step; the other reads the link inside the invitation's QR
 * code.
 */
import { screen } from '@testing-library/react-native/pure';
import { Image } from 'react-native';
import type { AppName } from '@/app/session/app-names';
import { QrCode } from '@/design/qr/QrCode';
import { openStory } from '@/devtools/stories/open-story';
import { QRViewModalFlow } from '@/offers/referral/invite/QRViewModal';
import { freshApp } from './fresh-app';
import { renderApp, renderInApp } from './render';
import { rider } from './rider';
import { settled } from './time';
import { rideWay } from './ways/ride-way';
import { type Step, take } from './ways/way';

// Jest measures this limit in real time, which faked timers don't shorten, and the first test
// renders the whole app and takes a full ride.
jest.setTimeout(240_000);

// An edition that no code knows by its name: paid in euros, with a clock of 24 hours, without an SOS.
jest.mock('@/app/session/app-names', () => {
  // Keeps the real names and adds one, so code that checks a name against the list accepts
  // `madeUp`.
  const names = jest.requireActual('@/app/session/app-names');
  return { ...names, appNames: [...names.appNames, 'madeUp'] };
});
jest.mock('@/config/editions/edition-registry', () => {
  const { defaultAppSystemConfig } = jest.requireActual('@/config/editions/edition-registry');
  const madeUp = {
    default: {
      merchantData: { initialCoordinate: { latitude: 52.3, longitude: 4.9 } },
      textConfig: { appReadableName: 'Made Up', currencySymbol: '€' },
      traits: { tabs: ['HomeTab', 'LiveTab', 'ProfileTab'] },
      flowConfig: { defaultCountry: 'NL', defaultTimeFormate: '24h' },
      sosConfig: { enableSos: false, shakeConfig: { enabled: false }, quickSosConfig: { enabled: false } },
    },
  };
  // The real editions stay beside the new one. The settings above are only those in which it
  // differs or that the tests need.
  return { defaultAppSystemConfig: { ...defaultAppSystemConfig, madeUp } };
});

/** What this edition doesn't have, or is another's. */
const FOREIGN = /₹|\bSOS\b|UPI|Rombu|Corvane|Teravin|\d\s?[AP]M\b/i;

function expectOnlyItsOwn() {
  // Joins the pieces of each text that matches, so a failure lists the foreign words themselves. A
  // time such as "2:10 PM" matches, while "14:10" doesn't.
  const texts = screen.queryAllByText(FOREIGN).map(({ props }) => [props.children].flat().join(''));
  expect(texts).toEqual([]);
}

/**
 * Takes the place of the first step of `rideWay`, which `slice(1)` leaves out; the remaining steps
 * go on from the pickup screen.
 */
const places: Step = {
  name: 'pickup',
  go: () => rider.press('saved-place-Work'),
  seen: 'confirm-pickup',
};

test('an edition that no code knows by name books and ends a ride, and shows only what is its own', async () => {
  freshApp();
  await settled(openStory('amsterdam', 'madeUp' as AppName));
  await renderApp();
  for (const step of [places, ...rideWay.steps.slice(1)]) {
    await take(step, rider);
    expectOnlyItsOwn();
  }
  await rider.press('tab-ProfileTab');
  await rider.press('profile-preferences');
  expect(await rider.sees('preferences-notification-preferences-switch', 5000)).toBe(true);
  expectOnlyItsOwn();
});

test('the code with which its riders invite friends names their own city', async () => {
  freshApp();
  await settled(openStory('amsterdam', 'madeUp' as AppName));
  jest.spyOn(Image, 'prefetch').mockResolvedValue(true);
  renderInApp(<QRViewModalFlow />);
  // The value is percent-encoded: %3D stands for "=" and %26 for "&", so this looks for
  // `utm_source=amsterdam&`. The closing "&" makes sure that the city's name ends there.
  expect(screen.UNSAFE_getByType(QrCode).props.value).toContain('utm_source%3Damsterdam%26');
});
