import { useEffect, useState } from 'react';
import { isLineCut } from '@/app/http/connection/line';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { heardAt, isNews } from '@/app/http/heard';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { useIsVisible } from '@/app/session/use-is-visible';
import { type AppState, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { safetyTexts as texts } from '../safety-texts';
import { recentPosition } from '../sos/sos-position';
import { selectSosId } from '../sos/sos-slice';
import { sharingTexts } from './views/sharing-texts';

/** A rider who stands still is reported every half minute at the latest, and a slow line takes its time. */
const HOLDS_MS = 45_000;
const ANSWERED_WITHIN_MS = 10_000;

function isFollowed(state: AppState) {
  const { sosId, timestamp, isRenewed } = selectLocationSharingContext(state) ?? {};
  const hasJustBegun = !isRenewed && timestamp !== undefined && Math.abs(serverNow() - timestamp) < HOLDS_MS;
  // An SOS that the rider comes back to begins to share anew, also where nothing gets through.
  return (hasJustBegun && !isLineCut()) || isNews(`position ${sosId}`, HOLDS_MS);
}

/** What a button says that leads to the running sharing. */
export const sharingTitle = (state: AppState) =>
  isFollowed(state) ? texts.SharingYourLiveLocation : sharingTexts.LiveLocationTitle;

/**
 * Minutes since the last position got through, as a text: "4 min". "never" without any,
 * nothing while they get through.
 */
export function useSilence(): string | undefined {
  const isOffline = useNetworkInfo().isConnected === false;
  return useEachSecond(() => {
    const state = store.getState();
    const sharing = selectLocationSharingContext(state);
    if (!sharing || (!isOffline && isFollowed(state))) return undefined;
    const at = heardAt(`position ${sharing.sosId}`);
    return at ? formatTimeFromSeconds(Math.max(60, (serverNow() - at) / 1000), true) : 'never';
  });
}

/** Whether the phone still has to find out where it is, so that there is nothing to share yet. */
export const useIsLocating = () =>
  useEachSecond(() => {
    const { sosId } = selectLocationSharingContext(store.getState()) ?? {};
    return !heardAt(`position ${sosId}`) && !recentPosition();
  });

/** Whether the rider has looked for long enough to have an answer on a good line. */
function useIsAnswerDue() {
  const isVisible = useIsVisible();
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    if (!isVisible) return;
    const timer = setTimeout(() => setIsDue(true), ANSWERED_WITHIN_MS);
    return () => {
      clearTimeout(timer);
      setIsDue(false);
    };
  }, [isVisible]);
  return isDue;
}

/**
 * Whether nothing about the SOS gets through: neither the position nor the question whether it is resolved.
 */
export function useIsSosCutOff(): boolean {
  const isCut = useEachSecond(isLineCut);
  const isAnswerDue = useIsAnswerDue();
  const isSilent = !!useSilence();
  const sosId = useEachSecond(() => selectSosId(store.getState()));
  const isHeardOf = useEachSecond(() => isNews(`sos ${sosId}`, HOLDS_MS));
  return !!sosId && isSilent && (isCut || (isAnswerDue && !isHeardOf));
}

/** What is true of a position that doesn't get through. */
export const silenceWords = (silence: string) =>
  silence === 'never'
    ? { textKey: texts.SosLocationNotShared }
    : { textKey: texts.LastPositionSent, args: [silence] };
