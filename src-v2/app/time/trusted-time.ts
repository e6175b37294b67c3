import { useEffect } from 'react';
import { NativeModules } from 'react-native';
import { timeSourceAddress } from '@/platform/clock/time-source';
import { deadline } from '../async/deadline';
import { serverNow } from './each-second';
import { useEachSecond } from './use-each-second';

const LIMIT_MS = 2000;

const fromHost = async (): Promise<number> => NativeModules.TrustedTimeModule.getCurrentTime();

async function fromServer(signal: AbortSignal) {
  const { headers } = await fetch(timeSourceAddress(), { method: 'HEAD', signal });
  return Date.parse(headers.get('date') ?? '');
}

/** Milliseconds from the device's clock to the trusted one; unset until `getTrustedTime` has succeeded. */
let offsetMs: number | undefined;
let isAsking = false;

/** The trusted time. Without a connection, as underground, it is the backend's time as last known. */
export const trustedNow = () => (offsetMs === undefined ? serverNow() : Date.now() + offsetMs);

/** The time by a clock that the rider can't set. It never fails. */
export async function getTrustedTime(): Promise<number> {
  const time = await deadline(LIMIT_MS, signal => fromHost().catch(() => fromServer(signal))).catch(
    () => undefined,
  );
  if (time) offsetMs = time - Date.now();
  return trustedNow();
}

async function learnOffset() {
  if (isAsking) return;
  isAsking = true;
  await getTrustedTime();
  isAsking = false;
}

/**
 * The trusted time, rounded down to a step of whole seconds. What shows it is drawn anew once for each step.
 */
export function useTrustedTime(stepMs: number) {
  useEffect(() => void learnOffset(), []);
  return useEachSecond(() => Math.floor(trustedNow() / stepMs) * stepMs);
}
