import { useEffect } from 'react';
import { NativeModules } from 'react-native';
import { timeSourceAddress } from '@/platform/clock/time-source';
import { deadline } from '../async/deadline';
import { useEachSecond } from './use-each-second';

const LIMIT_MS = 2000;

const fromHost = async (): Promise<number> => NativeModules.TrustedTimeModule.getCurrentTime();

async function fromServer(signal: AbortSignal) {
  const { headers } = await fetch(timeSourceAddress(), { method: 'HEAD', signal });
  return Date.parse(headers.get('date') ?? '');
}

/** The time by a clock that the rider can't set, or else by the device's. It never fails. */
export async function getTrustedTime(): Promise<number> {
  const time = await deadline(LIMIT_MS, signal => fromHost().catch(() => fromServer(signal))).catch(
    () => undefined,
  );
  return time || Date.now();
}

let offsetMs = 0;
let isAsking = false;

export const trustedNow = () => Date.now() + offsetMs;

async function learnOffset() {
  if (isAsking) return;
  isAsking = true;
  offsetMs = (await getTrustedTime()) - Date.now();
  isAsking = false;
}

/** The trusted time, rounded down to a step of whole seconds. What shows it is drawn anew once for each step. */
export function useTrustedTime(stepMs: number) {
  useEffect(() => void learnOffset(), []);
  return useEachSecond(() => Math.floor(trustedNow() / stepMs) * stepMs);
}
