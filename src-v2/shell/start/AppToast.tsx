import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppSelector } from '@/app/store/hooks';
import { shouldUseUlvoNewHome } from '@/config/ulvo-new-home';
import { Toast } from '@/design/toast/Toast';
import { aboveTabBar } from '@/home/drusk/tab-bar-size';
import { selectIsCountingDown } from '@/safety/sos/sos-slice';

/**
 * The app's toast. In the edition for public transport it stands clear of the button that rises out of the tab bar.
 * It waits for the end of a countdown to an SOS or the police: nothing may lie on "Cancel".
 */
export function AppToast() {
  const hasTransitHome = shouldUseUlvoNewHome(useAppSelector(state => state.session.appName));
  const { bottom } = useSafeAreaInsets();
  if (useAppSelector(selectIsCountingDown)) return null;
  return <Toast usualBottom={hasTransitHome ? aboveTabBar(bottom) : undefined} />;
}
