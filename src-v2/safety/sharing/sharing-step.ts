import type { LocationSharingContext } from '@/app/session/session-state';

const RENEW_BEFORE_END_MS = 300_000;

export interface SharingFacts {
  context: LocationSharingContext | null;
  /** An SOS that has to be raised or closed waits for the backend. */
  isSosWaiting: boolean;
  service: 'off' | 'silent' | 'on';
}

/** Never all of a short period, which would be renewed without end. */
const renewBeforeEndMs = ({ duration }: LocationSharingContext) =>
  Math.min(RENEW_BEFORE_END_MS, (duration * 1000) / 2);

export const endOf = ({ timestamp, duration }: LocationSharingContext) => timestamp + duration * 1000;

/** What the sharing needs now. That of an SOS is always renewed, even after its time has run out. */
export function sharingStep(
  { context, isSosWaiting, service }: SharingFacts,
  now: number,
): 'start' | 'renew' | 'stop' | 'nothing' {
  if (context?.sosOrigin && endOf(context) - now <= renewBeforeEndMs(context)) return 'renew';
  const isNeeded = isSosWaiting || (!!context && now < endOf(context));
  if (isNeeded) return service === 'on' ? 'nothing' : 'start';
  return context || service !== 'off' ? 'stop' : 'nothing';
}
