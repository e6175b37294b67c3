/*
 * Follows a shuttle ticket through its life: booking, riding, check-in, moving to another trip and
 * cancelling. The first test takes its steps from a shared way and reloads after each, so every
 * state must be rebuilt from what was stored. The other two begin with a ticket that exists
 * already and press through its sheet. Where the backend has to misbehave or be questioned, they
 * turn its switches or read its journeys.
 */
import { expect, type Page } from '@playwright/test';
import { shuttleTicketWay } from '../src-v2/testing/ways/shuttle-ticket-way';
import { take } from '../src-v2/testing/ways/way';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

/**
 * Used wherever a screen may have to load first; checks on a screen that is already open use
 * shorter limits.
 */
const OPENS_WITHIN_MS = 60_000;

/** Draws the ticket up by the strip above it. */
async function openWholeTicket(page: Page) {
  const { x = 0, y = 0 } = (await page.getByTestId('shuttle-ticket').boundingBox()) ?? {};
  // The grip is 12 pixels above the ticket. With the ticket at y 500, the pointer goes down at
  // 488, passes 380 and is let go at 60.
  await page.mouse.move(x + 190, y - 12);
  await page.mouse.down();
  // Each move is split into 8 steps, so the sheet receives a series of pointer events as in a real
  // drag, not one jump.
  await page.mouse.move(x + 190, y - 120, { steps: 8 });
  await page.mouse.move(x + 190, 60, { steps: 8 });
  await page.mouse.up();
}

test('a ticket keeps its state over a reload, from the booking to the drop', async ({ page }) => {
  const rider = riderAt(page);
  await startStory(page, shuttleTicketWay.story);
  for (const step of shuttleTicketWay.steps) {
    await test.step(step.name, async () => {
      await take(step, rider);
      // The reload comes after the step and before the check, so what is seen can't be left over
      // from the page that took the step.
      await page.reload();
      await page.getByRole('tab', { name: 'Tickets' }).click();
      // The answer is a boolean and not a failed assertion, so the message has to name the test id
      // that was missing.
      expect(await rider.sees(step.seen, OPENS_WITHIN_MS), `${step.seen} shows again`).toBe(true);
      await picture(page, `shuttle-ticket-${step.name.replace(' ', '-')}`);
    });
  }
  // A way may go without a closing check; then nothing is called here.
  await shuttleTicketWay.atEnd?.(rider);
});

test('a ticket tells who drives, explains its facts, and lets the rider manage the booking', async ({
  page,
}) => {
  const { press, sees } = riderAt(page);
  await startStory(page, 'shuttle-ticket');
  expect(await sees('shuttle-ticket', OPENS_WITHIN_MS)).toBe(true);
  await press('ticket-fact-info-pickup');
  await picture(page, 'shuttle-ticket-fact');
  await press('ticket-fact-info-pickup');
  await press('shuttle-ticket-recenter');
  await openWholeTicket(page);
  await press('shuttle-ticket-manage');
  expect(await sees('manage-booking-cancel', 5000)).toBe(true);
  await picture(page, 'shuttle-ticket-manage');
  await press('manage-booking-cancel');
  await press('keep-ticket');

  // The switch must be set before check-in is confirmed. It isn't set back, so the retry below
  // relies on the refusal not outlasting the first attempt.
  await turn(page, 'setSwitch', 'boardingIsRefused', true);
  await press('shuttle-ticket-check-in');
  await picture(page, 'shuttle-ticket-check-in');
  await press('shuttle-check-in-confirm');
  await expect(page.getByRole('alert')).toHaveText('This ticket is not valid on this bus');
  await picture(page, 'shuttle-ticket-refused');
  await press('shuttle-check-in-retry');
  expect(await sees('shuttle-ticket-checked-in', 10_000)).toBe(true);

  await press('shuttle-ticket-history');
  await press('ticket-card-mock-journey-1');
  expect(await sees('shuttle-ticket-back', 10_000)).toBe(true);
  await picture(page, 'shuttle-ticket-from-history');
});

test('a booked seat moves to another trip, and can then be cancelled', async ({ page }) => {
  const rider = riderAt(page);
  const { press, sees } = rider;
  await startStory(page, 'shuttle-ticket');
  const booked = page.getByTestId('ticket-fact-pickup').filter({ visible: true });
  expect(await sees('shuttle-ticket', OPENS_WITHIN_MS)).toBe(true);
  // Read before the move, since the ticket itself shows only the current pickup afterwards.
  const before = await booked.innerText();

  // Opens the manage sheet and presses one of its choices. The wheel scrolls whatever is under the
  // pointer, so the ticket is hovered first.
  async function manage(change: string) {
    await page.getByTestId('shuttle-ticket').hover();
    await page.mouse.wheel(0, 300);
    await press('shuttle-ticket-manage');
    await press(change);
  }
  await manage('manage-booking-move');
  expect(await sees('shuttle-trips', OPENS_WITHIN_MS)).toBe(true);
  await page
    .getByLabel(/^Pickup .*seats left/)
    .filter({ visible: true })
    .nth(1)
    .click();
  await press('shuttle-confirm-reschedule');
  expect(await sees('reschedule-done', OPENS_WITHIN_MS)).toBe(true);
  // The notice of the move comes first and the ticket after it. Both are awaited before the pickup
  // is compared.
  expect(await sees('shuttle-ticket', OPENS_WITHIN_MS)).toBe(true);
  await expect(booked).not.toHaveText(before);
  await picture(page, 'shuttle-ticket-moved');

  await manage('manage-booking-cancel');
  await press('confirm-cancel-ticket');
  expect(await sees('ticket-cancelled', OPENS_WITHIN_MS)).toBe(true);
  await picture(page, 'shuttle-ticket-cancelled');
  const journeys = (await rider.turn('boughtJourneys')) as { status: string }[];
  // Exactly one journey may be there: moving the seat must not leave a second booking beside the
  // cancelled one.
  expect(journeys.map(({ status }) => status)).toEqual(['CANCELLED']);
});
