import { Profiler } from '../launch/Profiler';
import { lazyScreen } from '../routes/lazy-screen';
import { OTAUpdateBanner } from '../start/OTAUpdateBanner';
import { AppUpdatePrompt } from '../updates/AppUpdateRestartSnackbar';

/** The home screen, with the app's own offers over it. */
export const HomeTab = lazyScreen(async () => {
  const { HomeScreen } = await import('@/home/HomeScreen');
  return () => (
    <Profiler componentName="HomeScreen">
      <HomeScreen />
      <OTAUpdateBanner />
      <AppUpdatePrompt />
    </Profiler>
  );
});
