import type { Dialer } from './dialer';

/**
 * A link in the page itself: browsers block a new window that no press has asked for, as after a countdown.
 */
async function open(number: string) {
  Object.assign(document.createElement('a'), { href: `tel:${number}` }).click();
}

/** A page can only offer a number to the device's dialer. */
export const dialer: Dialer = { open, call: open };
