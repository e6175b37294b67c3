/*
 * Loads the home screen's code on demand and draws two update components after it, as its
 * siblings.
 */
import { HomePlaceholder } from '@/home/HomePlaceholder';
import { preloadMap } from '@/maps/preload-map';
import { lazyScreen } from '../../routes/lazy-screen';
import { OTAUpdateBanner } from '../../start/OTAUpdateBanner';
import { AppUpdatePrompt } from '../../updates/AppUpdateRestartSnackbar';

/** The home screen, with the app's own offers over it. */
export const HomeScreenFlow = lazyScreen(
  async () => {
    // Called before the import is awaited, so the map needn't wait for the screen's code to
    // arrive.
    preloadMap();
    const { ProfiledHomeScreen } = await import('@/home/HomeScreen');
    return () => (
      <>
        <ProfiledHomeScreen />
        <OTAUpdateBanner />
        <AppUpdatePrompt />
      </>
    );
  },
  <HomePlaceholder />,
);
