import { type RefObject, useEffect, useEffectEvent } from 'react';
import { Dimensions, type View } from 'react-native';
import { useIsVisible } from '@/app/session/use-is-visible';
import { getBoolItem, setBoolItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { useIsSomethingAtHand } from '@/design/at-hand/AtHand';
import { isSheetOpen } from '@/design/sheet/BehindSheets';
import { druskHomeScrollRef } from '../drusk/drusk-home-reset';
import { selectDruskHomeMapMode, showNearbyBusesTutorial } from '../drusk/drusk-home-slice';
import { focusTopFor, scrollOffsetToFocus } from './spotlight';

/** The greeting and the hint at the map come first; the hint stays for ten seconds. */
const AFTER_HINT_MS = 11_000;
/** How soon to look again whether the rider has closed a sheet. */
const AFTER_SHEET_MS = 3000;
const ROOM = { topEdge: 24, bottomEdge: 100, tooltipSpace: 170 };

/**
 * Shows the tutorial for the buses once per device, when they are first there and nothing else is going on.
 */
export function useStartTutorial(block: RefObject<View | null>, hasBuses: boolean) {
  const isGreeted = useAppSelector(
    state => state.session.greetedUser || !selectNewFeatureFlags(state).enableGreeting,
  );
  const isRaised = useAppSelector(selectDruskHomeMapMode) === 'card';
  const isVisible = useIsVisible();
  const isSomethingAtHand = useIsSomethingAtHand();
  const isDue = isVisible && !isSomethingAtHand && isRaised && isGreeted && hasBuses;

  const bringIntoSight = useEffectEvent(() =>
    block.current?.measureInWindow((x, y, width, height) => {
      const bounds = Dimensions.get('window');
      const wantedTop = focusTopFor({ blockHeight: height, screenHeight: bounds.height, ...ROOM });
      druskHomeScrollRef.current?.(scrolled => {
        const offset = scrollOffsetToFocus(y, scrolled, wantedTop);
        // The tutorial covers the screen before anything moves, or a finger on its way to a tile would hit
        // another. It points to where the buses will be, so that its own button stays under the finger.
        dispatch(showNearbyBusesTutorial({ target: { x, y: y + scrolled - offset, width, height }, bounds }));
        return offset;
      });
    }),
  );
  useEffect(() => {
    if (!isDue || getBoolItem('NEARBY_BUSES_TUTORIAL_SHOWN')) return undefined;
    const begin = () => {
      if (isSheetOpen()) {
        timer = setTimeout(begin, AFTER_SHEET_MS);
        return;
      }
      setBoolItem('NEARBY_BUSES_TUTORIAL_SHOWN', true);
      bringIntoSight();
    };
    let timer = setTimeout(begin, AFTER_HINT_MS);
    return () => clearTimeout(timer);
  }, [isDue]);
}
