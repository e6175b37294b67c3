/*
 * Follows bought tickets from list to code, through cancelling, activation, tracking, log-out and
 * a reload without a network. Most steps pair `press`, which moves the rider on, with `shows`,
 * which waits for an element and then takes a picture. Codes are scanned off the screen and
 * compared with the journeys that `turn` reads from the running app, so the expected text follows
 * each purchase. The offline test uses Playwright's own `test`, as it needs the service worker.
 */
import { expect, type Page, test as testInNewPage } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { scan } from './kit/scan';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { appIsKept, keepAppOffline, reloadOffline } from './offline-steps';

async function press(page: Page, ...testIds: string[]) {
  for (const testId of testIds) await riderAt(page).press(testId);
}

/**
 * The wait comes first, so that the picture isn't taken before the element is there.
 */
async function shows(page: Page, testId: string, name: string) {
  await expect(page.getByTestId(testId).last()).toBeVisible();
  await picture(page, `my-tickets-${name}`);
}

/** The story's journeys are numbered: a dozen past ones, then the live ones. */
const cards = { premium: 13, journey: 14, train: 15, bus: 16, metro: 17 };
/**
 * `open(page, 'bus')` presses `ticket-card-mock-journey-16`. These numbers hold for the story
 * `my-tickets`; other stories here count from 1.
 */
const open = (page: Page, kind: keyof typeof cards) => press(page, `ticket-card-mock-journey-${cards[kind]}`);

/** A code must hold the ticket that the backend issued, and in Bangalore the second at which it is shown. */
async function expectCode(
  page: Page,
  testId: string,
  journeyNumber: number,
  { leg = 0, passenger = 1 } = {},
) {
  const journey = (await turn(page, 'boughtJourneys')).find(
    ({ id }: { id: string }) => id === `mock-journey-${journeyNumber}`,
  );
  const { mode, tickets } = journey.legs[leg];
  // The number joins the last six digits of the purchase time with the passenger. For journey 17,
  // leg 0, mode "Metro", bought at 1700000123456 and passenger 1, this gives
  // `mock-journey-17-leg-0/M1234561`.
  const issued = `${journey.id}-leg-${leg}/${mode[0]}${tickets.boughtAt % 1_000_000}${passenger}`;
  // The eight hex digits change with the time of showing, so they are replaced before comparing:
  // `#{65f0a1b2|` becomes `#{T|`. All the rest must match exactly. A scan that finds no code
  // yields undefined, and the poll scans again.
  await expect
    .poll(async () => (await scan(page.getByTestId(testId).last()))?.replace(/#\{[0-9a-f]{8}\|/, '#{T|'))
    .toBe(`${issued}#{T||0.0|0.0|}`);
}

test('a ticket of every kind shows, and its codes scan', async ({ page }) => {
  await startStory(page, 'my-tickets');
  await shows(page, 'ticket-timer', 'metro');
  await expect(page.getByTestId('ticket-timer')).toHaveText(/\d+ hr \d+ min/);
  await expect(page.getByTestId('qr-carousel-pressable-0').locator('image')).toBeAttached();
  await expectCode(page, 'qr-carousel-pressable-0', cards.metro);
  // The arrow brings up the second passenger's code, and the press on it opens the full screen,
  // hence `passenger: 2` below.
  await press(page, 'carousel-right-arrow', 'qr-carousel-pressable-1');
  await shows(page, 'full-screen-code', 'full-screen');
  await expectCode(page, 'full-screen-code', cards.metro, { passenger: 2 });
  // Null if the page has no fixed viewport; the restoring step further down is then skipped.
  const upright = page.viewportSize();
  await page.setViewportSize({ width: 640, height: 360 });
  await shows(page, 'full-screen-code', 'full-screen-turned');
  // Turning the phone must neither shrink the code beyond scanning nor switch to another
  // passenger.
  await expectCode(page, 'full-screen-code', cards.metro, { passenger: 2 });
  if (upright) await page.setViewportSize(upright);
  await press(page, 'close-full-screen-modal');
  await page.getByTestId('cancel-ticket').scrollIntoViewIfNeeded();
  await picture(page, 'my-tickets-metro-foot');

  await open(page, 'journey');
  await shows(page, 'ticket-leg-1', 'journey');
  await expectCode(page, 'qr-carousel-pressable-0', cards.journey);
  await press(page, 'ticket-leg-1');
  await shows(page, 'ticket-details', 'leg');
  await press(page, 'ticket-details-close');

  await open(page, 'train');
  await shows(page, 'show-railway-ticket', 'train');

  await open(page, 'premium');
  await shows(page, 'premium-bus-arrival', 'premium');
  await expectCode(page, 'qr-carousel-pressable-0', cards.premium);
  await press(page, 'ticket-seat');
  await shows(page, 'seat-layout', 'seat');
  await press(page, 'ticket-seat-close', 'ticket-history');
  await page.getByTestId('ticket-refund-mock-journey-2').last().scrollIntoViewIfNeeded();
  await picture(page, 'my-tickets-history');
});

test('a metro ticket is cancelled on a small phone, and shows its refund', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'cancel-ticket');
  await shows(page, 'ticket-timer', 'small');
  await press(page, 'cancel-ticket');
  await shows(page, 'cancel-ticket-charges', 'charges');
  await press(page, 'confirm-cancel-ticket');
  await shows(page, 'show-ticket-screen', 'cancelled');
  await page.goBack();
  // Going back must lead to a list that already knows of the cancellation, without a reload.
  await shows(page, 'ticket-refund-mock-journey-1', 'after-cancelling');
  await press(page, 'ticket-refund-mock-journey-1');
  await expect(page.getByTestId('refund-sheet')).toContainText('Metro - Leg 1');
});

test('in Teravin a bus ticket is covered until it is activated', async ({ page }) => {
  await startStory(page, 'bus-ticket');
  await shows(page, 'ticket-awaits-activation', 'covered');
  // The activation comes from outside the screen, so the open ticket has to uncover itself without
  // a press.
  await turn(page, 'activateBusTickets');
  await shows(page, 'activated-ticket', 'activated');
  await expectCode(page, 'qr-carousel-pressable', 1);
  await press(page, 'show-bus-otp-ticket');
  await expect(page.getByTestId('bus-otp-ticket')).toContainText('L1413');
  await picture(page, 'my-tickets-for-conductor');
});

test('one code serves metro and bus, and log-out leaves no ticket on the device', async ({ page }) => {
  await startStory(page, 'combined-ticket');
  await shows(page, 'ticket-leg-1', 'combined');
  const [{ legs }] = await turn(page, 'boughtJourneys');
  // Legs 0 and 1 each get their own number, the trailing 1 being the passenger: a purchase at
  // 1700000123456 gives `1234561`.
  const [metro, bus] = [0, 1].map(leg => `${legs[leg].tickets.boughtAt % 1_000_000}1`);
  await expect(page.getByTestId('copy-ticket-number')).toHaveText(`M${metro}`);
  // Only the part before the first `#` is compared, as what follows changes with the time. Metro
  // and bus tickets sit in one text, each under its own key and with its own separator.
  await expect
    .poll(async () => (await scan(page.getByTestId('qr-carousel-pressable-0')))?.split('#')[0])
    .toBe(
      `{"cmrl":[{"ticketData":["mock-journey-1-leg-0<FSP>M${metro}"]}],"bus":["mock-journey-1-leg-1/B${bus}"]}`,
    );

  // Matches by the end of the key, whatever prefix is put before it. The count of one before
  // log-out matters: without it, the empty list afterwards would prove nothing.
  const storedTickets = () =>
    page.evaluate(() => Object.keys(localStorage).filter(key => key.endsWith('cached_journeys')));
  expect(await storedTickets()).toHaveLength(1);
  await press(page, 'tab-ProfileTab', 'log-out', 'logout_confirm_button');
  // The function itself is passed, not its result, so that storage is read afresh until the key is
  // gone.
  await expect.poll(storedTickets).toEqual([]);
});

test('the ticket leads to its bus, and opens over the tracking', async ({ page }) => {
  await startStory(page, 'premium-ticket');
  await shows(page, 'reschedule-ticket', 'premium-alone');
  await press(page, 'ticket-track-bus');
  await page
    .getByRole('button', { name: /view ticket|show ticket/i })
    .last()
    .click();
  await shows(page, 'close-button', 'sheet');
  // Opening and closing the seat layout must leave the sheet beneath in place, since its cancel
  // button is pressed next.
  await press(page, 'ticket-seat', 'ticket-seat-close', 'cancel-ticket');
  await shows(page, 'cancel-ticket-charges', 'sheet-cancel');
  await press(page, 'keep-ticket');
  await expect(page.getByTestId('cancel-ticket-charges')).toBeHidden();
  await page.goBack();
  await expect(page.getByTestId('close-button')).toBeHidden();
  await picture(page, 'my-tickets-sheet-closed');
});

test('a ride is bought from another start station, and its ticket is in the tab', async ({ page }) => {
  await startStory(page, 'buy-metro');
  await press(page, 'edit-source-station');
  await page.getByTestId('source-station-search').fill('indira');
  await shows(page, 'source-station-item-0', 'source-picker');
  await press(page, 'source-station-item-0');
  await shows(page, 'metro-change-via-button', 'other-source');
  await press(page, 'journey-info-pay-button', 'payment_page_pay', 'stand-in-paid');
  await expect(page.getByTestId('transit-info-card')).toContainText('Indiranagar');
});

test.describe(() => {
  testInNewPage.use(keepAppOffline);

  testInNewPage('without a network, a reload still shows the code', async ({ page, context }) => {
    await startStory(page, 'cancel-ticket');
    await expect(page.getByTestId('ticket-timer')).toBeVisible();
    // The order matters: a reload without a network can be answered only once a service worker
    // controls the page, so this wait comes before the network is cut.
    await appIsKept(page);
    await context.setOffline(true);
    await reloadOffline(page);
    await press(page, 'tab-TicketsTab');
    await shows(page, 'ticket-timer', 'offline');
    // The code must still hold the issued ticket and a time stamp, though the backend can't be
    // asked.
    await expectCode(page, 'qr-carousel-pressable-0', 1);
  });
});
