/*
 * Follows links from their arrival to their effect: a screen, the browser, a question to the rider
 * or the referral sheet. Links come in by three ways here: pressed inside the app, heard from the
 * system's Linking module, or given straight to followLink. A referral link shows up as
 * deepLinkUrl in the session, where useDeepLinking picks it up and clears it.
 */
import { renderHook } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { changeRider } from '@/app/rider/change-rider';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { APP_CONFIG } from '@/config/running-edition';
import { refsContext, type SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { followLinksInApp, handleInAppDeepLink } from '@/links/in-app-links';
import * as links from '@/platform/links/incoming-links';
import * as alerts from '@/platform/system-alert/system-alert';
import { freshApp, startStory } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { followLink } from './follow-link';
import { useDeepLinkHandler } from './use-deep-link-handler';
import { useDeepLinking } from './use-deep-linking';

/**
 * Read while this module loads, so it holds the listeners that the imports have added by then, and
 * none that a hook adds later.
 */
const listeners = jest.mocked(Linking.addEventListener).mock.calls.map(([, listener]) => listener);

test('a pressed link to the own site opens its screen, or else its page', async () => {
  freshApp();
  const browser = jest.spyOn(links, 'openInBrowser').mockResolvedValue();
  const stop = followLinksInApp(followLink);
  const { origin } = new URL(APP_CONFIG.value.constants.websiteLink);

  handleInAppDeepLink(`${origin}/refer?referrer=x`);
  expect(store.getState().session.deepLinkUrl?.pathname).toBe('/refer');
  expect(browser).not.toHaveBeenCalled();

  // The site has this page but the app has no screen for it, so the same address goes on to the
  // browser.
  handleInAppDeepLink(`${origin}/faq`);
  expect(browser.mock.calls).toEqual([[`${origin}/faq`]]);

  browser.mockRejectedValue(new Error('No browser'));
  handleInAppDeepLink(`${origin}/faq`);
  await pass(1);
  expect(toasts()).toEqual(['PageDidNotOpen']);
  stop();
});

test('a link that passes through the app to another site shows first where it leads', () => {
  freshApp();
  const open = jest.spyOn(links, 'openOutside').mockResolvedValue(undefined);
  const ask = jest.spyOn(alerts, 'showSystemAlert').mockReturnValue();
  // The target is percent-encoded inside actionData. Decoded, its host is bank.example, which is
  // what the title must name.
  followLink('https://www.rombu.example/u?vp=openLink&actionData=https%3A%2F%2Fbank.example%2Flogin');
  expect(ask.mock.calls).toMatchObject([[{ title: 'Open bank.example?' }]]);
  expect(open).not.toHaveBeenCalled();
  // The last button is the one that opens the site; the first cancels. Only this press may lead to
  // openOutside.
  ask.mock.calls[0]?.[0].buttons.at(-1)?.onPress?.();
  expect(open.mock.calls).toEqual([['https://bank.example/login']]);
});

test('a link that is opened before signing in is followed afterwards, once', async () => {
  freshApp();
  const referral = () => store.getState().session.deepLinkUrl?.pathname;
  // No hook is mounted yet, so the address has to wait until useDeepLinkHandler asks for it.
  for (const hear of listeners) hear({ url: 'https://www.rombu.example/refer?referrer=utm_campaign%3DASHA' });
  const signedIn = renderHook(useDeepLinkHandler);
  await pass(1);
  expect(referral()).toBe('/refer');

  // Empties the session, so that a second following of the same link would show as '/refer' again
  // after the next mount.
  dispatch(sessionActions.setDeepLinkUrl(null));
  signedIn.unmount();
  renderHook(useDeepLinkHandler);
  await pass(1);
  expect(referral()).toBeUndefined();
});

test('a referral link offers its code, but not to a rider who has entered one', async () => {
  await startStory('uninvited');
  const present = jest.fn();
  refsContext.referralModalRef.current = { present } as unknown as SheetHandle;
  const { result } = renderHookInApp(useDeepLinking);
  const open = async (code: string) => {
    // The referrer decodes to utm_campaign=NILA77, of which the code is NILA77.
    followLink(`https://www.rombu.example/refer?referrer=utm_campaign%3D${code}`);
    await pass(1);
  };
  await open('NILA77');
  expect([result.current.utmReferralCode, present.mock.calls.length]).toEqual(['NILA77', 1]);
  changeRider.setReferralApplied(true);
  await open('ASHA12');
  // The count stays at the 1 of the first code, and the null shows that the second link was used
  // up although nothing was offered.
  expect([present.mock.calls.length, store.getState().session.deepLinkUrl]).toEqual([1, null]);
});
