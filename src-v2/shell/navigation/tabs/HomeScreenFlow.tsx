import { preloadMap } from '@/maps/preload-map';
import { OTAUpdateBanner } from '../../start/OTAUpdateBanner';
import { AppUpdatePrompt } from '../../updates/AppUpdateRestartSnackbar';

/** The home screen, with the app's own offers over it. It loads side by side with the map. */
export async function loadHomeScreenFlow() {
  preloadMap();
  const { ProfiledHomeScreen } = await import('@/home/HomeScreen');
  return () => (
    <>
      <ProfiledHomeScreen />
      <OTAUpdateBanner />
      <AppUpdatePrompt />
    </>
  );
}
