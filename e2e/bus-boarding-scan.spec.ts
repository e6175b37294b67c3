/*
 * Gives the browser a camera that sees a bus's code, and checks that scanning it opens the choice
 * of stops while no request leaves for an unexpected host.
 */
import { expect, test } from '@playwright/test';
import config from '../playwright.config';
import { cameraThatSees } from './kit/camera-file';
import { startStory } from './kit/story';

const launchOptions = config.use?.launchOptions;
// `launchOptions` set here replace those of the config as a whole, so the config's own options and
// arguments are spread in first.
test.use({
  permissions: ['geolocation', 'camera'],
  launchOptions: {
    ...launchOptions,
    args: [...(launchOptions?.args ?? []), ...cameraThatSees('https://board.example/bus?f=L1413')],
  },
});

test('the code on the bus is scanned and leads to its stops, without a word to another host', async ({
  page,
  baseURL,
}) => {
  const elsewhere: string[] = [];
  // Listens before the story starts, so that requests of the first load count as well. Addresses
  // such as `data:` and `blob:` are passed over.
  page.on('request', request => {
    const url = new URL(request.url());
    if (url.protocol.startsWith('http') && url.origin !== new URL(baseURL ?? '').origin)
      elsewhere.push(request.url());
  });
  await startStory(page, 'bus-code');
  await expect(page.getByTestId('bus-code-keypad')).toBeVisible();
  // The camera rests while the keypad is open.
  await expect(page.getByTestId('code-camera')).toHaveCount(0);
  await page.getByTestId('bus-code-scan-or-type').click();
  await expect(page.getByTestId('pick-stops')).toBeVisible();
  await expect(page.getByTestId('selected-source')).toContainText('MG Road Metro');
  // Pictures of the home's services come from the operator.
  expect(elsewhere.filter(url => !url.startsWith('https://assets.'))).toEqual([]);
});
