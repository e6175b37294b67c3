import { useSyncExternalStore } from 'react';
import { useIsVisible } from '../session/use-is-visible';
import { eachSecond, serverNow } from './each-second';

const never = () => () => {};

/**
 * A value that depends on the time, looked at each second while the rider can see the screen. What shows it
 * is drawn anew only when it has changed.
 */
export const useEachSecond = <T extends string | number | boolean | undefined>(read: () => T): T =>
  useSyncExternalStore(useIsVisible() ? eachSecond : never, read, read);

const MINUTE_MS = 60_000;

/** When the present minute began, by the server's clock. */
export const useMinute = () => useEachSecond(() => Math.floor(serverNow() / MINUTE_MS) * MINUTE_MS);
