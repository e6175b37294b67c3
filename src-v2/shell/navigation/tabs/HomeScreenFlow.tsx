import { preloadable } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, store } from '@/app/store/store';
import { shouldUseUlvoNewHome } from '@/config/ulvo-new-home';
import { HomePlaceholder } from '@/home/HomePlaceholder';
import { preloadMap } from '@/maps/preload-map';
import { OTAUpdateBanner } from '../../start/OTAUpdateBanner';
import { AppUpdatePrompt } from '../../updates/AppUpdateRestartSnackbar';

const rideHome = preloadable(
  async () => (await import('@/home/HomeScreen')).ProfiledHomeScreen,
  <HomePlaceholder />,
);
const transitHome = preloadable(
  async () => (await import('@/home/drusk/HomeScreenRevamped')).HomeScreenRevamped,
  <HomePlaceholder />,
);

const selectHome = (state: AppState) =>
  shouldUseUlvoNewHome(state.session.appName) ? transitHome : rideHome;

function HomeScreenFlow() {
  const { Component: Home } = useAppSelector(selectHome);
  return (
    <>
      <Home />
      <OTAUpdateBanner />
      <AppUpdatePrompt />
    </>
  );
}

/** The edition's home screen, with the app's own offers over it. It loads side by side with the map. */
export async function loadHomeScreenFlow() {
  preloadMap();
  await selectHome(store.getState()).load();
  return HomeScreenFlow;
}
