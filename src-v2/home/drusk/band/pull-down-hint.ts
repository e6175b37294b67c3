import { useEffect, useState } from 'react';
import { getNumberItem, setNumberItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';

/** The hint shows on the first opening of the app and on every fourth after that. */
const SHOW_HINT_EVERY_N_OPEN_SESSIONS = 4;
const MAX_HINT_SHOWS = 5;
/** Openings are counted up to here. */
const MAX_HINT_SESSION_COUNT = MAX_HINT_SHOWS * SHOW_HINT_EVERY_N_OPEN_SESSIONS;
const SHOWN_MS = 10_000;

const selectIsGreetingPlaying = (state: AppState) =>
  selectNewFeatureFlags(state).enableGreeting && !state.session.greetedUser;
export const useIsGreetingPlaying = () => useAppSelector(selectIsGreetingPlaying);

/** True once the rider has opened the map or pressed the hint. The next start of the app begins anew. */
const dismissedThisSession = { current: false };
let isCounted = false;

const countOfOpenings = () => getNumberItem('DRUSK_MAP_HINT_OPEN_COUNT') ?? 0;

/** True until the delay has passed since `enabled` became true; then false for good. */
function useHideAfterDelay(delay: number, enabled = true): boolean {
  const [isShown, setIsShown] = useState(true);
  useEffect(() => {
    if (!enabled) return undefined;
    const timer = setTimeout(() => setIsShown(false), delay);
    return () => clearTimeout(timer);
  }, [delay, enabled]);
  return isShown;
}

/** Counts this opening of the app, once the greeting is over. Who has opened the map needs no hint. */
function useMapPullDownHintEffects(isExpanded: boolean) {
  const isGreetingPlaying = useIsGreetingPlaying();
  useEffect(() => {
    if (isExpanded) dismissedThisSession.current = true;
  }, [isExpanded]);
  useEffect(() => {
    if (isGreetingPlaying || isCounted) return;
    isCounted = true;
    const count = countOfOpenings();
    if (count < MAX_HINT_SESSION_COUNT) setNumberItem('DRUSK_MAP_HINT_OPEN_COUNT', count + 1);
  }, [isGreetingPlaying]);
}

export function useMapPullDownHint(isExpanded: boolean, onPress: () => void) {
  useMapPullDownHintEffects(isExpanded);
  const isGreetingPlaying = useIsGreetingPlaying();
  const [count] = useState(countOfOpenings);
  const [isDismissed, setIsDismissed] = useState(() => dismissedThisSession.current);
  if (isExpanded && !isDismissed) setIsDismissed(true);
  const isInTime = useHideAfterDelay(SHOWN_MS, !isGreetingPlaying);
  const isDue = count < MAX_HINT_SESSION_COUNT && count % SHOW_HINT_EVERY_N_OPEN_SESSIONS === 0;
  function dismissForThisSession() {
    dismissedThisSession.current = true;
    setIsDismissed(true);
  }
  return {
    visible: !isGreetingPlaying && !isDismissed && isInTime && !isExpanded && isDue,
    onPress() {
      dismissForThisSession();
      onPress();
    },
  };
}
