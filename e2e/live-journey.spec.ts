/*
 * Follows journeys of several legs while something disturbs them: reloads at each step, news about
 * the next ride's driver, or a lost connection. `travelUntil` moves the rider on until a given
 * instruction shows, and `turn` sets what the mocked world does in between. The checks then
 * compare what the screen, the browser's storage and the backend hold.
 */
import { expect, type Page, test } from '@playwright/test';
import { liveJourneyWay, travelUntil } from '../src-v2/testing/ways/live-journey-way';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { reloadAtEachStep } from './kit/walks';
import { appIsKept, keepAppOffline, reloadOffline } from './offline-steps';

const press = (page: Page, id: string) => page.getByTestId(id).last().click();

/**
 * Gives keys together with values, so that comparing two readings also notices a boarding time
 * that was written anew.
 */
const boardingRecords = (page: Page) =>
  page.evaluate(() =>
    Object.entries(localStorage).filter(([key]) => key.includes('confirmed-boarding-time')),
  );

test('a live journey is where it was after a reload at each step', ({ page }) =>
  reloadAtEachStep(page, liveJourneyWay));

test('a ticket that is held to the exit gate stays while the next ride’s driver is found, gives it back and cancels', async ({
  page,
}) => {
  const code = page.getByRole('dialog').getByTestId('ticket');
  // Waits for the news first, because the ticket would pass the second check before anything had
  // happened. At least half of it must then be in view.
  const staysThrough = async (news: RegExp) => {
    await expect(page.getByText(news)).toBeVisible();
    await expect(code).toBeInViewport({ ratio: 0.5 });
  };
  await startStory(page, 'live-auto');
  for (const id of ['close-button', 'live-skip-ride', 'live-next-step']) await press(page, id);
  await travelUntil(/^Exit by Gate/)(riderAt(page));
  // Holds the driver back until the ticket is open again, so that the news arrives while the code
  // is being shown.
  await turn(page, 'setNobodyAnswers', true);
  for (const id of ['close-button', 'live-next-step', 'view-details']) await press(page, id);
  for (const id of ['at-hand-ticket', 'tab-LiveTab', 'live-view-ticket']) await press(page, id);

  await turn(page, 'setNobodyAnswers', false);
  await turn(page, 'advanceClock', 10_000);
  await staysThrough(/^Your driver is on the way to you/);
  await turn(page, 'setNobodyAnswers', true);
  await turn(page, 'replaceDriver');
  await staysThrough(/while we reallocate another driver/);
  await turn(page, 'setNobodyAnswers', false);
  await turn(page, 'advanceClock', 10_000);
  await staysThrough(/^Your driver is on the way to you/);
  await turn(page, 'setPhase', 'DRIVER_CANCELLED');
  await staysThrough(/driver had to cancel/);

  await page.keyboard.press('Escape');
  await expect(code).toHaveCount(0);
  await expect(page.getByText('Book auto')).toBeVisible();
});

test.describe('without a connection', () => {
  test.use(keepAppOffline);

  test('a metro leg is ridden, with a reload in it, and the backend learns of it afterwards', {
    tag: '@map',
  }, async ({ page, context }) => {
    await startStory(page, 'live-metro');
    await press(page, 'start-journey-button');
    await expect(page.getByTestId('live-step-next')).toContainText(/Scheduled in \d+ min/);
    // Has to come before the connection is cut, since the page is reloaded offline further down.
    await appIsKept(page);
    await context.setOffline(true);

    await travelUntil(/^Get off at Majestic in/)(riderAt(page));
    await press(page, 'popup-follow');
    await picture(page, 'live-riding');
    await page.getByText(/stops away/).click();
    await expect(page.getByTestId('transit-tracking')).toContainText('Cubbon Park');
    await picture(page, 'live-stop-list');

    // Without fixes during the reload, the step shown afterwards can't come from a new position.
    await turn(page, 'setSwitch', 'travelFixes', 'none');
    const boarded = await boardingRecords(page);
    // Exactly one record is needed here, or the comparison after the reload could pass with two
    // empty lists.
    expect(boarded).toHaveLength(1);
    await reloadOffline(page);
    await page.getByText('Journey in progress').click();
    await expect(page.getByTestId('live-step-now')).toContainText('Purple Line to Majestic');
    await expect(page.getByRole('dialog')).toHaveCount(0);
    expect(await boardingRecords(page)).toEqual(boarded);

    await turn(page, 'setSwitch', 'travelFixes', 'good');
    await travelUntil(/^Exit by Gate/)(riderAt(page));
    // The rider has reached the exit, yet the backend still has the metro leg as planned, because
    // nothing could be sent.
    expect(await turn(page, 'trackingStatuses')).toContain('Metro: InPlan');
    await context.setOffline(false);
    // The reports arrive some time after the connection is back, so the statuses are asked for
    // repeatedly. Only the first two count, and the metro leg may have reached either of two
    // states by then.
    await expect
      .poll(async () => ((await turn(page, 'trackingStatuses')) as string[]).slice(0, 2))
      .toEqual(['Walk: Finished', expect.stringMatching(/^Metro: Finished, (ExitingStation|Finished)$/)]);
  });
});
