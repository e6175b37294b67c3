/*
 * Checks that taps on notifications and pushed messages reach the app once each and are logged
 * with the right reason. Taps are handed straight to the service worker, while messages are
 * delivered through the browser's debugging protocol. Both tests wait for appIsKept before they
 * use the worker, and both read the result from the app's event log through logged.
 */
import { expect, type Page, test } from '@playwright/test';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { appIsKept, keepAppOffline } from './offline-steps';

test.use(keepAppOffline);

interface Entry {
  category: string;
  text: string;
  payload: Record<string, string>;
}

/** The panel's sample messages, each with why its tap leads where it does. */
const taps: [sample: string, reason: RegExp][] = [
  ['driverChat', /driver_chat/],
  ['contactChat', /contact_chat/],
  ['bus', /live_journey/],
  ['followChat', /followRide_ride|no_matching_followed_ride/],
  ['sharedRide', /followRide_ride|no_matching_followed_ride/],
  ['sos', /followRide_sos/],
  ['supportChat', /support_chat/],
  ['sosResolved', /opens_app_only/],
  ['reward', /opens_app_only/],
];

/**
 * Returns the payloads of the notification entries with exactly this text, in the order of the
 * log.
 */
async function logged(page: Page, text: string) {
  const entries: Entry[] = await turn(page, 'events');
  return entries
    .filter(entry => entry.category === 'fcm_notification' && entry.text === text)
    .map(({ payload }) => payload);
}

test('each kind of tap counts once: with the app open, starting and signed out', async ({
  page,
  context,
}) => {
  // Triples the time limit, because every sample also needs a start of the app from nothing.
  test.slow();
  await startStory(page, 'home');
  await appIsKept(page);
  const [worker] = context.serviceWorkers();
  // Only a real click may focus or open a window, so that last step fails here.
  const tap = (data: unknown) =>
    worker?.evaluate(data => Reflect.get(self, 'takeTap')(data).catch(() => {}), data);
  // Waits for the exact count before looking at the newest entry; a tap that is routed twice would
  // push the count too high.
  const expectRouted = async (count: number, source: unknown, reason: RegExp) => {
    await expect.poll(async () => (await logged(page, 'routed')).length).toBe(count);
    expect((await logged(page, 'routed')).at(-1)).toMatchObject({
      source,
      reason: expect.stringMatching(reason),
    });
  };
  // The samples are fetched while the app is open, since the blank page used later has no app to
  // ask.
  const samples = await Promise.all(taps.map(([name]) => turn(page, 'samplePush', name)));

  for (const [index, [, reason]] of taps.entries()) {
    await tap(samples[index]);
    // The log keeps growing while the page stays open, so the first sample expects 1 entry and the
    // ninth expects 9.
    await expectRouted(index + 1, 'tap_background', reason);
  }

  for (const [index, [name, reason]] of taps.entries()) {
    // Leaves the app without an open page, so the worker has to hold the tap until the next start.
    await page.goto('about:blank');
    await tap(samples[index]);
    await page.goto('/');
    // The count is 1 for every sample here, because each pass loads the app anew.
    await expectRouted(1, 'tap_cold_start', reason);
    if (name === 'bus')
      await expect(page.getByRole('tab', { name: 'Trips' })).toHaveAttribute('aria-selected', 'true');
  }

  await startStory(page, 'first-start');
  // The log-out before it takes all taps with it that came until then.
  await expect(page.getByRole('heading', { name: 'A ride when you need one' })).toBeVisible();
  for (const [index, sample] of samples.entries()) {
    await tap(sample);
    // The first tap may come while the app still starts.
    await expectRouted(index + 1, expect.any(String), /signed_out/);
  }
});

test('twenty messages come through the service worker once each, in order', async ({ page, context }) => {
  await startStory(page, 'home');
  await appIsKept(page);
  const browser = await context.newCDPSession(page);
  // Listens before the domain is enabled, as enabling it reports the registrations that exist. An
  // empty list is skipped, and the first registration found is used.
  const registered = new Promise<string>(resolve =>
    browser.on(
      'ServiceWorker.workerRegistrationUpdated',
      ({ registrations: [own] }) => own && resolve(own.registrationId),
    ),
  );
  await browser.send('ServiceWorker.enable');
  const target = { origin: new URL(page.url()).origin, registrationId: await registered };

  const ids = Array.from({ length: 20 }, (_, index) => `m-${index}`);
  // All twenty are sent without waiting for one another, so they can overlap in the worker.
  await Promise.all(
    ids.map(entity_ids =>
      browser.send('ServiceWorker.deliverPushMessage', {
        ...target,
        data: JSON.stringify({ data: { notification_type: 'TRIP_UPDATED', entity_ids } }),
      }),
    ),
  );
  // Comparing the whole list from m-0 to m-19 catches a lost, a repeated and a misplaced message
  // alike.
  await expect
    .poll(async () => (await logged(page, 'received')).map(({ entity_ids }) => entity_ids))
    .toEqual(ids);
});
