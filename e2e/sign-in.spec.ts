/*
 * Takes riders in and out of the app: first sign-in, wrong codes, logging out, coming back after a
 * new install, and the ways in that each edition offers. Much of it is about storage. A reload
 * must keep the rider signed in, while logging out must remove every trace. The phone and the mock
 * backend share localStorage, so removing the app means deleting only the keys that aren't the
 * backend's.
 */
import { expect, type Page, test } from '@playwright/test';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { storedValues } from './kit/stores';
import { liveThrough } from './kit/story';
import { KINDS_OF_TRACES, tracesOfRider } from './kit/traces';
import { turn } from './kit/turn';
import { fillProfile, passCarousel, signIn } from './rider';

/** What is left on the phone when the app has been removed; the backend still knows its riders. */
const removeApp = (page: Page) =>
  page.evaluate(() => {
    // Object.keys gives a finished list, so removing entries during the loop skips none of them.
    for (const key of Object.keys(localStorage))
      if (!key.includes('mock_backend')) localStorage.removeItem(key);
  });

test('a newcomer signs in, stays signed in, and leaves nothing behind after logging out', async ({
  page,
}) => {
  await page.goto('/');
  await expect(page.getByTestId('onboarding_get_started_transit')).toBeVisible();
  await picture(page, 'sign-in-0-carousel');
  await passCarousel(page);
  await picture(page, 'sign-in-1-number');

  // Forced, because Playwright would otherwise wait for the button to become enabled. With no
  // number typed the press must lead nowhere, and the number field is still there to be filled.
  await page.getByTestId('send-code').click({ force: true });
  // Five digits are too few for a mobile number, so the press below must bring up an alert.
  await page.getByTestId('mobile-number').fill('98450');
  await page.getByTestId('send-code').click();
  await expect(page.getByRole('alert')).toBeVisible();
  await picture(page, 'sign-in-2-short-number');

  await page.getByTestId('choose-country').click();
  await picture(page, 'sign-in-3-country');
  await page.getByTestId('custom_country+91').click();

  // Only two digits of the code are given, which leaves the code screen open for its picture. The
  // later fill replaces them with the whole code.
  await signIn(page, '12');
  await picture(page, 'sign-in-4-code');
  await page.getByTestId('otp-input').fill('1234');
  await expect(page.getByTestId('full-name')).toBeVisible();
  await picture(page, 'sign-in-5-profile');
  await fillProfile(page);
  await picture(page, 'sign-in-6-home');

  // A fresh page has only what was stored, so the home tab showing again proves that the session
  // was kept.
  await page.reload();
  await expect(page.getByTestId('tab-HomeTab')).toBeVisible();
  await page.getByTestId('tab-ProfileTab').click();
  await expect(page.getByText('Asha Rao')).toBeVisible();
  await picture(page, 'sign-in-7-profile');

  await page.getByTestId('log-out').click();
  await picture(page, 'sign-in-8-log-out');
  await page.getByTestId('logout_confirm_button').click();
  await expect(page.getByTestId('onboarding_get_started_transit')).toBeVisible();
  const kept = await storedValues(page);
  // The mock backend's own list of the tokens that hold no more.
  delete kept['localStorage mmkv.default\\mock_backend_revoked_tokens'];
  // The whole store is searched as one text, keys as well as values, for the rider's name, number
  // and tokens.
  expect(JSON.stringify(kept)).not.toMatch(/Asha|9845012345|mock-auth-/);

  // The backend still knows this rider, but after a log-out the next start must show the carousel
  // and no welcome.
  await removeApp(page);
  await page.reload();
  await expect(page.getByTestId('onboarding_get_started_transit')).toBeVisible();
});

test('a rider who has used every feature leaves nothing of it behind', async ({ page }) => {
  const rider = riderAt(page);
  await page.goto('/?story=my-pass&edition=ulvo');
  await expect(page.getByTestId('pass-photo')).toBeVisible();
  // The stories are lived through one after another in the same page, so that their traces pile up
  // for a single log-out.
  for (const story of [
    'safety',
    'favourites',
    'my-tickets',
    'events',
    'long-support-chat',
    'riding',
    'live-metro',
  ]) {
    await liveThrough(page, story);
    // Gives a story time to write what it stores late, before the next one takes over.
    await page.waitForTimeout(1500);
  }
  // Every kind of trace must be there before the log-out. Otherwise the empty list at the end
  // could pass merely because nothing had been written.
  await expect.poll(() => tracesOfRider(page)).toHaveLength(KINDS_OF_TRACES);

  await page.reload();
  await rider.press('tab-ProfileTab');
  await rider.press('log-out');
  await rider.press('logout_confirm_button');
  await expect(page.getByTestId('onboarding_get_started_multimodal')).toBeVisible();
  // Polled, because the clearing may still be going on when the first screen is already visible.
  await expect.poll(() => tracesOfRider(page)).toEqual([]);
});

test('each wrong code has its own words, and the rider can try again', async ({ page }) => {
  await signIn(page, '0000');
  // Each code differs from the one before, and 0000 from signIn comes round again only at the end,
  // so every fill really changes the field.
  for (const [code, text] of [
    ['0001', 'has expired'],
    ['0002', 'already been used'],
    ['0003', 'Too many'],
    ['0004', 'blocked'],
    ['0000', 'isn’t right'],
  ] as const) {
    await page.getByTestId('otp-input').fill(code);
    // This waits for the new words, so an alert still showing the previous code's text doesn't
    // pass.
    await expect(page.getByRole('alert')).toContainText(text);
  }
  await picture(page, 'sign-in-9-wrong-code');
  await page.getByTestId('otp-input').fill('1234');
  await expect(page.getByTestId('full-name')).toBeVisible();
});

test('a rider proves an e-mail address, and is welcomed back after installing the app anew', async ({
  page,
}) => {
  await signIn(page);
  // The address that belongs to someone else comes first: its refusal must leave the field open
  // for another one.
  await page.getByTestId('email').fill('taken@example.com');
  await page.getByTestId('send-otp').click();
  await expect(page.getByText('already registered')).toBeVisible();
  await page.getByTestId('email').fill('asha@example.com');
  await page.getByTestId('send-otp').click();
  await page.getByTestId('otp-input').fill('1234');
  // The code field going away is the sign that the address was accepted; the profile is filled in
  // only after that.
  await expect(page.getByTestId('otp-input')).toBeHidden();
  await fillProfile(page);

  await removeApp(page);
  // On a busy machine the backend can be too late for the welcome; the next start asks again.
  await expect(async () => {
    await page.reload();
    await expect(page.getByTestId('welcome-back-continue')).toBeVisible();
  }).toPass();
  await picture(page, 'welcome-back');
  // Choosing another account must not be final: Back from the number screen leads to the welcome
  // again.
  await page.getByTestId('welcome-back-other-account').click();
  await expect(page.getByTestId('mobile-number')).toBeVisible();
  await page.getByTestId('onboarding-back').click();
  await page.getByTestId('welcome-back-continue').click();
  await expect(page.getByTestId('tab-HomeTab')).toBeVisible();
});

test('editions have their own ways in, and offer none that the build can’t serve', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByTestId('onboarding_get_started_transit')).toBeVisible();
  // The edition is set in the running page and the reload starts the app anew with it.
  const open = async (edition: string) => {
    await turn(page, 'setEdition', edition);
    await page.reload();
  };
  await open('ulvo');
  await expect(page.getByTestId('pagination-dot-2')).toBeVisible();
  await picture(page, 'transit-onboarding');
  await page.getByTestId('onboarding_get_started_multimodal').click();
  await expect(page.getByTestId('mobile-number')).toBeVisible();

  await open('corvane');
  // Waiting for this screen comes first, since a count of 0 would also hold on a page that has
  // drawn nothing yet.
  await expect(page.getByTestId('mobile-number')).toBeVisible();
  // Google and Apple need keys, which this build doesn't have.
  for (const account of ['google', 'apple'])
    await expect(page.getByTestId(`sign-in-${account}`)).toHaveCount(0);
  await picture(page, 'sign-in-other-ways');
});
