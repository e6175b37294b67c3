/*
 * Tests the developer panel that stands beside the phone on a wide window, and the stories that an
 * address can open. On the wide window the phone is a frame inside the page, so what the panel
 * does is pressed on the page and its effect is looked for in the frame. On a narrow window the
 * app fills the page itself, and the tests there check what remains after a reload.
 */
import { expect, test } from '@playwright/test';
import { picture } from './kit/picture';
import { turn } from './kit/turn';

// Applies to the whole file, except where the group for the phone sets its own size.
test.use({ viewport: { width: 1400, height: 900 } });

test('on a wide window the phone stands in the middle, beside a panel that drives it', async ({ page }) => {
  await page.goto('/');
  const phone = await page.getByTitle('Phone').boundingBox();
  // The middle of a window 1400 wide is 700, and with no decimals asked for, the phone may be off
  // by less than half a pixel. A missing box gives null and fails.
  expect(phone && phone.x + phone.width / 2).toBeCloseTo(700, 0);
  await page.getByRole('tab', { name: 'Ride' }).click();
  await picture(page, 'developer-panel-1-ride');

  await page.getByTestId('panel-DRIVER_ARRIVED').click();
  await expect(page.getByTestId('panel-DRIVER_ARRIVED')).toBeChecked();
  // Nothing is pressed between these two checks: the second one waits until the ride has moved on
  // by itself.
  await expect(page.getByTestId('panel-RIDE_IN_PROGRESS')).toBeChecked();

  await page.getByRole('tab', { name: 'Phone' }).click();
  await page.getByTestId('panel-FRENCH').click();
  await expect(page.getByTestId('panel-FRENCH')).toBeChecked();

  await page.getByRole('tab', { name: 'Values' }).click();
  await page.getByTestId('panel-remote-key').fill('nearby_drivers');
  const value = page.getByTestId('panel-remote-value');
  await expect(value).toHaveValue(/"enabled": true/);
  // Three values try three answers. Half an object can't be parsed, which is reported while
  // typing. "yes" is valid JSON but doesn't fit the key, which is reported on Apply. The value
  // false fits and is applied.
  await value.fill('{ "enabled": ');
  await expect(page.getByRole('alert')).toHaveText('This isn’t JSON yet');
  await value.fill('{ "enabled": "yes" }');
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByText('The value doesn’t fit this key')).toBeVisible();
  await value.fill('{ "enabled": false }');
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByText('Applied')).toBeVisible();
});

test('one press in "Try this" opens a story, and the next one starts afresh', async ({ page }) => {
  await page.goto('/?story=home');
  const phone = page.frameLocator('[title="Phone"]');
  await expect(phone.getByTestId('home_where_are_you_going')).toBeVisible();
  await expect(page.getByText('Any number and the code 1234 sign in')).toBeVisible();

  await page.getByTestId('story-driver-arrived').click();
  await expect(phone.getByText('Your driver has arrived')).toBeVisible();
  await picture(page, 'developer-panel-2-stories');
  await page.getByRole('button', { name: '+1m' }).click();
  await expect(phone.getByText('You’re on your way')).toBeVisible();

  await page.getByTestId('story-amsterdam').click();
  await expect(phone.getByTestId('saved-place-Work')).toBeVisible();
  await expect(page.getByText('Backend’s clock')).toBeVisible();
  await page.getByRole('tab', { name: 'Phone' }).click();
  await expect(page.getByTestId('panel-amsterdam')).toBeChecked();
  await expect(page.getByTestId('panel-corvane')).toBeChecked();
  await picture(page, 'developer-panel-3-phone');

  await page.getByRole('tab', { name: 'Try this' }).click();
  await page.getByTestId('story-rate-ride').click();
  await expect(phone.getByText('How was your ride?')).toBeVisible();
  await page.getByTestId('story-looking-for-driver').click();
  await expect(phone.getByTestId('looking-for-rides')).toBeVisible();
  await page.getByTestId('story-first-start').click();
  await expect(phone.getByTestId('onboarding_get_started_transit')).toBeVisible();
});

test.describe('on a phone', () => {
  test.use({ viewport: { width: 412, height: 915 } });

  test('an address opens a story once: a reload goes on where the rider is', async ({ page }) => {
    await page.goto('/?story=driver-arrived');
    await expect(page.getByText('Your driver has arrived')).toBeVisible();
    // The clock moves the ride beyond the point where the story began. If the reload opened the
    // story again, the driver would be back at the pickup.
    await turn(page, 'advanceClock', 60_000);
    await page.reload();
    await expect(page.getByText('You’re on your way')).toBeVisible();
  });

  test('a file in a form is served after a reload, but not while the browser is offline', async ({
    page,
    context,
  }) => {
    // The inner function runs in the browser and can't see variables from here, so the path is
    // handed over as an argument.
    const fetchFile = (path: string) =>
      page.evaluate(async filePath => {
        const { ask } = Reflect.get(globalThis, 'riderDevtools');
        return (await ask(`/files/media?filePath=${filePath}`)).json();
      }, path);

    await page.goto('/?story=home');
    // The answer isn't used. What matters is that the app has answered a turn before riderDevtools
    // is read directly below.
    await turn(page, 'now');
    const { filePath } = await page.evaluate(async () => {
      const body = new FormData();
      body.append('fileType', 'Image');
      body.append('file', new Blob([new Uint8Array([255, 216, 0, 128])], { type: 'image/jpeg' }), 'gate.jpg');
      return (
        await Reflect.get(globalThis, 'riderDevtools').ask('/files/upload', { method: 'POST', body })
      ).json();
    });
    await page.reload();
    await turn(page, 'now');
    // The four bytes 255, 216, 0 and 128 come back as base64: the first three give "/9gA", and the
    // last gives "gA==" with its padding. A byte of 128 alone isn't valid UTF-8, so a file treated
    // as text on the way would come back changed.
    expect(await fetchFile(filePath)).toBe('/9gAgA==');
    await context.setOffline(true);
    // A check with rejects looks only once. toPass repeats it with a new request, in case the page
    // doesn't yet know that it is offline.
    await expect(async () => expect(fetchFile(filePath)).rejects.toThrow('Network request failed')).toPass();
  });
});
