import { lazyScreen } from '../routes/lazy-screen';
import { OTAUpdateBanner } from '../start/OTAUpdateBanner';

const HomeScreen = lazyScreen(async () => (await import('@/home/HomeScreen')).HomeScreen);

/** The home screen, with the app's own offers over it. */
export const HomeTab = () => (
  <>
    <HomeScreen />
    <OTAUpdateBanner />
  </>
);
