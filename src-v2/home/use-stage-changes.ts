import { use, useEffect, useEffectEvent } from 'react';
import { cleverTapAnalytics } from '@/app/analytics/services/clever-tap';
import { useStillHere } from '@/app/routes/use-still-here';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { MapContext } from '@/maps/map-context';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { useRecenter } from './map/use-recenter';
import { rememberStage } from './remember-stage';
import { stageTable } from './stage-table';

/** A search that has found its driver ends at home, and a moment later the rider is at the ride. */
const SETTLED_MS = 300;
const nowhere = { latitude: 0, longitude: 0 };

/** Keeps the map, the session and screen readers in step with the stage of the home sheet. */
export function useStageChanges() {
  const { mapRef } = use(MapContext);
  const stage = useAppSelector(selectBottomSheetStage);
  const bottom = useAppSelector(state => selectAppConfig(state).uiConfig.homeScreenMapPaddingBottom);
  const recenterLocation = useRecenter();
  const isStillHere = useStillHere();

  const onStage = useEffectEvent((now: BottomSheetStage) => {
    rememberStage(now);
    if (now === BottomSheetStage.Home) {
      mapRef.current?.clearRoute();
      mapRef.current?.addStaticMapPadding({ bottom }, { animated: false });
      recenterLocation();
      const { latitude, longitude } = store.getState().session.currentLocationCoords?.coords ?? nowhere;
      cleverTapAnalytics.setLocation(latitude, longitude);
    }
  });
  useEffect(() => onStage(stage), [stage]);

  const sayStage = useEffectEvent(() => {
    const { announcement } = stageTable[stage];
    if (announcement && isStillHere()) screenReader.announce(announcement);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each stage is told once
  useEffect(() => {
    const timer = setTimeout(sayStage, SETTLED_MS);
    return () => clearTimeout(timer);
  }, [stage]);
}
