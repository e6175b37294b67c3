import { store } from '@/app/store/store';
import { APP_CONFIG } from '@/config/running-edition';
import { followLinksInApp, handleInAppDeepLink } from '@/links/in-app-links';
import * as links from '@/platform/links/incoming-links';
import { freshApp } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { followLink } from './follow-link';

test('a pressed link to the own site opens its screen, or else its page', async () => {
  freshApp();
  const browser = jest.spyOn(links, 'openInBrowser').mockResolvedValue();
  const stop = followLinksInApp(followLink);
  const { origin } = new URL(APP_CONFIG.value.constants.websiteLink);

  handleInAppDeepLink(`${origin}/refer?referrer=x`);
  expect(store.getState().session.deepLinkUrl?.pathname).toBe('/refer');
  expect(browser).not.toHaveBeenCalled();

  handleInAppDeepLink(`${origin}/faq`);
  expect(browser.mock.calls).toEqual([[`${origin}/faq`]]);

  browser.mockRejectedValue(new Error('No browser'));
  handleInAppDeepLink(`${origin}/faq`);
  await pass(1);
  expect(toasts()).toEqual(['PageDidNotOpen']);
  stop();
});
