import { use, useEffect, useEffectEvent } from 'react';
import { AccessibilityInfo } from 'react-native';
import { cleverTapAnalytics } from '@/app/analytics/services/clever-tap';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { MapContext } from '@/maps/map-context';
import { useRecenter } from './map/use-recenter';
import { rememberStage } from './remember-stage';
import { stageTable } from './stage-table';

const nowhere = { latitude: 0, longitude: 0 };

/** Keeps the map, the session and screen readers in step with the stage of the home sheet. */
export function useStageChanges() {
  const { mapRef } = use(MapContext);
  const stage = useAppSelector(selectBottomSheetStage);
  const bottom = useAppSelector(state => selectAppConfig(state).uiConfig.homeScreenMapPaddingBottom);
  const recenterLocation = useRecenter();

  const onStage = useEffectEvent((now: BottomSheetStage) => {
    rememberStage(now);
    if (now === BottomSheetStage.Home) {
      mapRef.current?.clearRoute();
      mapRef.current?.addStaticMapPadding({ bottom }, { animated: false });
      recenterLocation();
      const { latitude, longitude } = store.getState().session.currentLocationCoords?.coords ?? nowhere;
      cleverTapAnalytics.setLocation(latitude, longitude);
    }
    const { announcement } = stageTable[now];
    if (announcement) AccessibilityInfo.announceForAccessibility(announcement);
  });
  useEffect(() => onStage(stage), [stage]);
}
