/*
 * Checks that a link which fails to open ends in a toast, with a text of its own for upi:
 * addresses.
 */
import { Linking } from 'react-native';
import { freshApp } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { handleInAppDeepLink } from './in-app-links';

it.each([
  ['upi://mandate?am=1', 'NoUpiApp'],
  ['https://shop.example', 'PageDidNotOpen'],
])('tells the rider when nothing on the phone opens %s', async (address, text) => {
  freshApp();
  jest.spyOn(Linking, 'openURL').mockRejectedValue(new Error('No app'));
  handleInAppDeepLink(address);
  // The toast comes only after the rejected promise has been handled.
  await pass(1);
  expect(toasts()).toEqual([text]);
});
