import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppSelector } from '@/app/store/hooks';
import { shouldUseUlvoNewHome } from '@/config/ulvo-new-home';
import { Toast } from '@/design/toast/Toast';
import { aboveTabBar } from '@/home/drusk/tab-bar-size';

/**
 * The app's toast. In the edition for public transport it stands clear of the button
 * that rises out of the tab bar.
 */
export function AppToast() {
  const hasTransitHome = shouldUseUlvoNewHome(useAppSelector(state => state.session.appName));
  const { bottom } = useSafeAreaInsets();
  return <Toast usualBottom={hasTransitHome ? aboveTabBar(bottom) : undefined} />;
}
