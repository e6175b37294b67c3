import { type RefObject, useEffect, useEffectEvent } from 'react';
import { Dimensions, type View } from 'react-native';
import { useIsVisible } from '@/app/session/use-is-visible';
import { getBoolItem, setBoolItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { druskHomeScrollRef, isDruskHomeCovered } from '../drusk/drusk-home-reset';
import { selectDruskHomeMapMode, showNearbyBusesTutorial } from '../drusk/drusk-home-slice';
import { focusTopFor, scrollOffsetToFocus } from './spotlight';

/** The greeting and the hint at the map come first; the hint stays for ten seconds. */
const AFTER_HINT_MS = 11_000;
const SCROLLING_MS = 500;
/** How soon to look again whether the rider has closed a sheet. */
const AFTER_SHEET_MS = 3000;
const ROOM = { topEdge: 24, bottomEdge: 100, tooltipSpace: 170 };

/** Shows the tutorial for the buses once per device, when they are first there and nothing else is going on. */
export function useStartTutorial(block: RefObject<View | null>, hasBuses: boolean) {
  const isGreeted = useAppSelector(
    state => state.session.greetedUser || !selectNewFeatureFlags(state).enableGreeting,
  );
  const isRaised = useAppSelector(selectDruskHomeMapMode) === 'card';
  const isDue = useIsVisible() && isRaised && isGreeted && hasBuses;

  const point = useEffectEvent((top?: number) =>
    block.current?.measureInWindow((x, y, width, height) =>
      dispatch(
        showNearbyBusesTutorial({
          target: { x, y: top ?? y, width, height },
          bounds: Dimensions.get('window'),
        }),
      ),
    ),
  );
  const bringIntoSight = useEffectEvent(() =>
    block.current?.measureInWindow((_x, y, _width, blockHeight) => {
      const wantedTop = focusTopFor({ blockHeight, screenHeight: Dimensions.get('window').height, ...ROOM });
      // The tutorial covers the screen before anything moves, or a finger on its way to a tile would hit another.
      point(wantedTop);
      druskHomeScrollRef.current?.(scrolled => scrollOffsetToFocus(y, scrolled, wantedTop));
    }),
  );
  useEffect(() => {
    if (!isDue || getBoolItem('NEARBY_BUSES_TUTORIAL_SHOWN')) return undefined;
    const begin = () => {
      if (isDruskHomeCovered.current) {
        timer = setTimeout(begin, AFTER_SHEET_MS);
        return;
      }
      setBoolItem('NEARBY_BUSES_TUTORIAL_SHOWN', true);
      bringIntoSight();
      timer = setTimeout(point, SCROLLING_MS);
    };
    let timer = setTimeout(begin, AFTER_HINT_MS);
    return () => clearTimeout(timer);
  }, [isDue]);
}
