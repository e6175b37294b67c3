/*
 * Walks through the list of past rides in a browser: rating, disputing, refunds, filtering,
 * exporting and invoices in euro. Each test opens a story, drives the page by test ids and takes
 * pictures along the way. The steps of a test share one page and build on each other, so a switch
 * turned early on still counts further down. Downloads are read from disk to check their contents.
 */
import { readFile } from 'node:fs/promises';
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

/**
 * Of the visible matches, the last in the document is pressed. Without that choice Playwright
 * would refuse the click as soon as two elements share the id.
 */
const press = (page: Page, id: string) => page.getByTestId(id).filter({ visible: true }).last().click();
const goBack = (page: Page) => press(page, 'header-back');

/** Scrolls the list down until the card is mounted. */
async function reach(page: Page, id: string) {
  const card = page.getByTestId(`ride-card-${id}`);
  await expect(async () => {
    // Scrolling stops once the card exists. Going on could carry it past the screen before it is
    // pressed.
    if ((await card.count()) === 0)
      await page.getByTestId('rides-list').evaluate(list => list.scrollBy(0, 400));
    await expect(card).toBeVisible({ timeout: 200 });
  }).toPass({ intervals: [50] });
  return card;
}
const openRide = async (page: Page, number: number) =>
  (await reach(page, `mock-booking-old-${number}`)).click();

async function downloadOf(page: Page, id: string) {
  // The wait is set up before the press, because a download that starts at once would otherwise go
  // unnoticed.
  const [download] = await Promise.all([page.waitForEvent('download'), press(page, id)]);
  // Latin-1 turns each byte into one character, so binary parts can't upset the match. A file cut
  // off before its end marker fails.
  expect(await readFile(await download.path(), 'latin1')).toMatch(/^%PDF-[\s\S]*%%EOF/);
  return download.suggestedFilename();
}

test('from the list a ride is rated, a fee disputed, a refund followed and a certificate saved', async ({
  page,
}) => {
  await startStory(page, 'my-rides');
  await expect(page.getByTestId('ride-card').first()).toContainText('Upcoming');
  await picture(page, 'rides-1-list');

  await openRide(page, 1);
  await press(page, 'fare-breakup');
  await picture(page, 'rides-2-details');
  await press(page, 'rating-star-4');
  await page.getByTestId(/^review_feedback_badge_tag_0_0/).click();
  await picture(page, 'rides-3-rating');
  await press(page, 'send-rating');
  await expect(page.getByTestId('ride-rated').getByLabel('4 of 5 stars')).toBeVisible();
  expect(await downloadOf(page, 'save-insurance')).toMatch(/^Insurance_Policy_\d+\.pdf$/);
  // The fault comes after a good download, so the same button is seen both to work and to report a
  // failure.
  await turn(page, 'setSwitch', 'pdfFault', 'missing');
  await press(page, 'save-insurance');
  await expect(page.getByText('The download failed')).toBeVisible();
  await goBack(page);
  await expect(page.getByTestId('ride-card-mock-booking-old-1').getByLabel('4 of 5 stars')).toBeVisible();

  await (await reach(page, 'mock-journey-1')).click();
  await picture(page, 'rides-4-journey');
  await press(page, 'open-invoice');
  await picture(page, 'rides-5-journey-invoice');
  await goBack(page);
  await goBack(page);

  await openRide(page, 2);
  await press(page, 'dispute-fee');
  await picture(page, 'rides-6-dispute');
  await press(page, 'dispute-modal-yes');
  // Confirming closes the details by itself, so the list is checked without going back first.
  await expect(page.getByTestId('ride-details')).toBeHidden();
  await expect(page.getByTestId('ride-card-mock-booking-old-2')).not.toContainText('₹');

  const refunded = await reach(page, 'mock-booking-old-3');
  // The pill is sought inside the outer card that holds this booking, so that a pill of another
  // ride isn't pressed.
  await page.getByTestId('ride-card').filter({ has: refunded }).getByTestId('refund-pill').click();
  await press(page, 'refund-accordion-header');
  await press(page, 'what-is-arn-button');
  await picture(page, 'rides-7-refund-sheet');
  // This point near the top edge lies outside the sheet. The click there closes it and frees the
  // card beneath.
  await page.mouse.click(200, 10);
  await refunded.click();
  await press(page, 'refund-pill');
  await press(page, 'refund-accordion-header');
  await press(page, 'open-refund-details');
  await expect(page.getByTestId('refund_details_screen').getByTestId('step-complete')).toHaveCount(3);
  await picture(page, 'rides-8-refund-page');
});

test('on a small phone the list is filtered and exported', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'my-rides');
  await press(page, 'my-rides-filter');
  await press(page, 'date-filter-custom');
  await picture(page, 'rides-filter-1-dates');
  await press(page, 'filter-apply');
  await expect(page.getByText('Start/End date is missing')).toBeVisible();
  await page.getByTestId('btn-prev').click();
  // The fields fill in the order of the presses, not of the dates: 20 becomes the start and 15 the
  // end.
  for (const name of ['20', '15'])
    await page.getByTestId('calendar').getByRole('button', { name, exact: true }).click();
  await expect(page.getByTestId('date-filter-customStartDate')).toContainText(/date20 /);
  await expect(page.getByTestId('date-filter-customEndDate')).toContainText(/date15 /);
  await press(page, 'date-filter-default');
  await press(page, 'ride-filter-RENTAL');
  await press(page, 'filter-apply');
  await expect(page.getByTestId('ride-card')).toHaveCount(1);
  await press(page, 'my-rides-export');
  await picture(page, 'rides-filter-2-export');
  await press(page, 'export-confirm');
  await expect(page.getByText('No invoices found')).toBeVisible();
  await picture(page, 'rides-filter-3-nothing');
  await press(page, 'export_invoice_change_filters_button');
  await press(page, 'filter-clear');
  // A second card proves that the filter is gone, since it had left only one.
  await expect(page.getByTestId('ride-card').nth(1)).toBeVisible();
  await picture(page, 'rides-filter-4-list');
});

test('an invoice in euro is printed as adjusted, and the backend’s own is previewed and saved', async ({
  page,
  context,
}) => {
  await startStory(page, 'euro-invoices');
  await page.getByTestId('ride-card-mock-booking-old-1').click();
  await press(page, 'open-invoice');
  await expect(page.getByTestId('adjusted-fare')).toContainText('- €3.00');
  await picture(page, 'invoice-1-adjusted');
  // Read while the adjusted receipt is shown. The original must differ from it, and the printed
  // paper must repeat it.
  const total = await page.getByTestId('invoice-total').innerText();
  await press(page, 'receipt_mode_selector');
  await press(page, 'receipt_mode_ORIGINAL');
  await expect(page.getByTestId('invoice-total')).not.toHaveText(total);
  await picture(page, 'invoice-2-original');
  // The paper is compared with the adjusted total below, so that mode is restored first.
  await press(page, 'receipt_mode_selector');
  await press(page, 'receipt_mode_ADJUSTED');

  await press(page, 'get-invoice');
  await press(page, 'export-confirm');
  const frame = page.locator('#printed-document');
  await expect(frame).toHaveAttribute('title', /^Lasku_\d{8}_\d{4}$/);
  const paper = await context.newPage();
  await paper.setViewportSize({ width: 750, height: 1050 });
  await paper.setContent((await frame.getAttribute('srcdoc')) ?? '');
  await expect(paper.locator('.total')).toContainText(total);
  await paper.screenshot({ path: 'pictures/my-rides/invoice-3-paper.png' });
  await paper.close();
  await frame.evaluate(printed => printed.remove());

  // The order matters: the damaged file must be in place before the next switch brings up the
  // preview, and the fault is lifted before the retry, or the canvas would not appear.
  await turn(page, 'setSwitch', 'pdfFault', 'damaged');
  await turn(page, 'setSwitch', 'financeInvoices', true);
  await expect(page.getByTestId('state-failed')).toBeVisible();
  await turn(page, 'setSwitch', 'pdfFault', 'none');
  await press(page, 'state-failed-action');
  await expect(page.getByTestId('pdf-preview').locator('canvas')).toBeVisible();
  await picture(page, 'invoice-4-preview');
  await press(page, 'get-invoice');
  expect(await downloadOf(page, 'export-confirm')).toMatch(/^Lasku_/);
});
