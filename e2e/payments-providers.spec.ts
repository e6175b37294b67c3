/*
 * Runs the payment page and the card sheet with the realProviders switch on, while browser routes
 * answer for the providers' hosts. Both tests set their route before the story starts and flip the
 * switch through turn afterwards. One follows an order's link into a second tab and back; the
 * other takes a card form through closing, refusal and saving.
 */
import { expect, test } from '@playwright/test';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

test('"Pay" opens the order’s link in a tab, and the page closes when the rider is back', async ({
  page,
  context,
}) => {
  // The route sits on the context because the link opens in a new tab, which a route on the page
  // would not cover.
  await context.route('https://pay.mock/**', route =>
    route.fulfill({ contentType: 'text/html', body: 'The bank' }),
  );
  await startStory(page, 'pay-order');
  await turn(page, 'setSwitch', 'realProviders', true);
  // The wait starts before the click, since a tab that opens at once would otherwise be missed.
  const opening = context.waitForEvent('page');
  await page.getByTestId('payment_page_pay').click();
  const tab = await opening;
  await tab.waitForURL('https://pay.mock/orders/*');
  // A null opener means that the tab has no handle on the app's window, so the page has to notice
  // the return by itself.
  expect(await tab.evaluate(() => window.opener)).toBeNull();
  await picture(page, 'payments-page-waiting');
  await tab.close();
  await expect(page.getByTestId('payment-page')).toBeHidden();
  expect(await turn(page, 'testPurchaseReport')).toMatchObject({ page: 'returned (pending_vbv)' });
});

/** Plays Stripe's script: the first card is refused, the second is saved. */
const STRIPE = `window.Stripe = () => {
  let tries = 0;
  const mount = place => place.append('Stripe’s fields');
  return {
    elements: ({ clientSecret }) => ({ clientSecret, create: () => ({ mount, on() {}, destroy() {} }) }),
    confirmSetup: async ({ elements }) =>
      ++tries > 1 && elements.clientSecret.includes('_secret_') ? {} : { error: { message: 'Your card was declined.' } },
  };
};`;

test('Stripe’s fields load on first use, in a sheet that shows a refusal and can be closed', async ({
  page,
}) => {
  let loads = 0;
  await page.route('https://js.stripe.com/**', route => {
    loads += 1;
    return route.fulfill({ contentType: 'text/javascript', body: STRIPE });
  });
  await startStory(page, 'saved-cards');
  await turn(page, 'setSwitch', 'realProviders', true);
  await expect(page.getByTestId('payment-card-4242')).toBeVisible();
  // The cards are already on screen here, so zero loads shows that listing them does not need the
  // script.
  expect(loads).toBe(0);

  const sheet = page.getByRole('dialog', { name: 'Add a new card' });
  await page.getByTestId('add_payment_card').click();
  await expect(sheet).toContainText('Stripe’s fields');
  await page.keyboard.press('Escape');
  await expect(sheet).toBeHidden();

  await page.getByTestId('add_payment_card').click();
  await sheet.getByText('Save card').click();
  await expect(sheet).toContainText('Your card was declined.');
  await picture(page, 'payments-stripe-sheet');
  // This second attempt raises tries to 2, so confirmSetup answers without an error as long as the
  // client secret contains "_secret_".
  await sheet.getByText('Save card').click();
  await expect(page.getByText('Your card is saved')).toBeVisible();
});
