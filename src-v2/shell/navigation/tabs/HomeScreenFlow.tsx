import { lazyScreen } from '@/app/routes/lazy-screen';
import { HomePlaceholder } from '@/home/HomePlaceholder';
import { preloadMap } from '@/maps/preload-map';
import { OTAUpdateBanner } from '../../start/OTAUpdateBanner';
import { AppUpdatePrompt } from '../../updates/AppUpdateRestartSnackbar';

/** The home screen, with the app's own offers over it. */
export const HomeScreenFlow = lazyScreen(
  async () => {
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
