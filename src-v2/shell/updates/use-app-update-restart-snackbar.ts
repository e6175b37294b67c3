import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { quietly } from '@/app/async/quietly';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { shouldUseUlvoNewHome } from '@/config/ulvo-new-home';
import { aboveTabBar } from '@/home/drusk/tab-bar-size';
import { appUpdate } from '@/platform/app-update/app-update';
import { hostEvents } from '@/platform/host/host-events';

/** Above the tab bar. */
const BOTTOM_OFFSET = 80;

/** Whether to offer a restart: an update has been downloaded, and the rider is at rest on this screen. */
export function useAppUpdateRestartSnackbar() {
  const isFocused = useIsFocused();
  // While a ride is being found, the bar would lie over the button that leads on.
  const isAtRest = useAppSelector(selectBottomSheetStage) === 'Home';
  const hasTransitHome = shouldUseUlvoNewHome(useAppSelector(state => state.session.appName));
  const insets = useSafeAreaInsets();
  const [isDownloaded, setIsDownloaded] = useState(appUpdate.isDownloaded);
  useEffect(() => hostEvents.listen('AppUpdateDownloaded', () => setIsDownloaded(true)), []);

  return {
    isVisible: isFocused && isAtRest && isDownloaded,
    bottomOffset: hasTransitHome ? aboveTabBar(insets.bottom) : BOTTOM_OFFSET,
    handleRestart() {
      setIsDownloaded(false);
      void quietly('The update was not installed:', appUpdate.completeUpdate);
    },
  };
}
