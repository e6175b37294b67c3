/*
 * Follows one voice note from the microphone through a failed upload to playback after a reload.
 * The browser is launched with a fake microphone, and the recording is read from the page's
 * private file system to be compared with what the simulated server received. The order matters:
 * the bytes have to be read before the upload succeeds, because the local file is deleted after
 * that.
 */
import { expect, type Page, test } from '@playwright/test';
import config from '../playwright.config';
import { picture } from './kit/picture';
import { turn } from './kit/turn';
import { confirmPickup } from './ride-steps';

/**
 * Setting launchOptions in test.use replaces the configured object as a whole, so its other
 * options and its arguments are copied into the new one.
 */
const { launchOptions } = config.use ?? {};
test.use({
  launchOptions: {
    ...launchOptions,
    args: [
      ...(launchOptions?.args ?? []),
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
    ],
  },
});

/** The recordings in the page's own file system, as base64. */
const recordingsOnDevice = (page: Page) =>
  page.evaluate(async () => {
    const found: string[] = [];
    for await (const handle of (await navigator.storage.getDirectory()).values()) {
      if (handle.kind !== 'file' || !handle.name.endsWith('.mp3')) continue;
      const bytes = new Uint8Array(await (await handle.getFile()).arrayBuffer());
      // btoa takes a string with one character per byte. Array.from builds a plain array of
      // characters, whereas map on the Uint8Array itself would turn them back into numbers.
      found.push(btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join('')));
    }
    return found;
  });

test('a voice note survives a failed upload, arrives whole and plays after a reload', async ({
  page,
  context,
}) => {
  await context.grantPermissions(['geolocation', 'microphone']);
  await confirmPickup(page);
  await picture(page, 'pickup-note-1-confirm');
  await page.getByTestId('add-note').click();
  await page.getByTestId('start-recording').click();
  // Waits for at least two seconds of sound before stopping.
  await expect(page.getByTestId('recording-time')).toContainText(/0:0[2-9] /);
  await picture(page, 'pickup-note-2-recording');
  await page.getByTestId('stop-recording').click();
  await page.getByTestId('replay-recording').click();
  await expect(page.getByLabel('Pause the voice note')).toBeVisible();
  // With no recording the empty default makes the length check fail clearly.
  const [recorded = ''] = await recordingsOnDevice(page);
  expect(recorded.length).toBeGreaterThan(1000);

  await turn(page, 'failNext', 'POST /pickupinstructions', 'serverError');
  await page.getByTestId('save-note').click();
  await expect(page.getByText('Your note wasn’t saved')).toBeVisible();
  await picture(page, 'pickup-note-3-failed');
  await page.getByTestId('save-note').click();
  await expect(page.getByTestId('audio-playback-toggle-main')).toBeVisible();
  // An array in toMatchObject has to match in length too, so the failed attempt must not have left
  // a second note.
  expect(await turn(page, 'pickupNotes')).toMatchObject([{ audioBase64: recorded }]);
  // Reading one fails while it is being deleted.
  await expect.poll(() => recordingsOnDevice(page).catch(String)).toEqual([]);

  await page.reload();
  await page.getByTestId('audio-playback-toggle-main').click();
  await expect(page.getByText('0:01')).toBeVisible();
  await expect(page.getByLabel('Play the voice note')).toBeVisible();
  await picture(page, 'pickup-note-4-saved');
  await page.getByRole('button', { name: 'Edit' }).click();
  await picture(page, 'pickup-note-5-edit');
  await page.getByTestId('remove-pickup-instructions-audio-button').click();
  await expect(page.getByTestId('audio-playback-toggle-button')).toBeHidden();
});
