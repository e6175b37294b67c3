import { useEffect, useState, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { afterFirstPaint } from '@/app/launch/first-frame';
import { lazyHelper, preloadable } from '@/app/routes/lazy-screen';
import { selectGreetedUser } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, store } from '@/app/store/store';
import { shouldUseUlvoNewHome } from '@/config/ulvo-new-home';
import { HomePlaceholder } from '@/home/HomePlaceholder';
import { FirstHomeSheet } from '@/home/sheet/FirstHomeSheet';
import { homeSheetStands } from '@/home/sheet/home-sheet-stands';
import { GROUND } from '@/maps/drawn-city/city-look';
import { preloadMap } from '@/maps/preload-map';

const rideHome = preloadable(async () => {
  const { homeScreen } = await import('@/home/home-screen-ahead');
  await afterFirstPaint();
  return homeScreen();
});
const transitHome = preloadable(
  async () => {
    const code = import('@/home/drusk/HomeScreenRevamped');
    // On a slow line, the place of the greeting would stay white until all else has loaded.
    if (!selectGreetedUser(store.getState()))
      void quietly('The greeting was not loaded:', () => import('@/design/animations/HelloDrive'));
    return (await code).HomeScreenRevamped;
  },
  <HomePlaceholder />,
);

const MissingShortcutPlace = lazyHelper(
  'Nobody offers to add a missing place:',
  async () => (await import('@/home/MissingShortcutPlace')).MissingShortcutPlace,
);

const UpdateOffers = lazyHelper(
  'Nobody offers new versions:',
  async () => (await import('../../updates/UpdateOffers')).UpdateOffers,
);

const selectHasTransitHome = (state: AppState) => shouldUseUlvoNewHome(state.session.appName);

/** Shows the top of the home sheet until the whole one has found its place behind it. */
function RideHome() {
  const isStanding = useSyncExternalStore(homeSheetStands.whenOpen, homeSheetStands.isOpen);
  // Loaded without Suspense, because React would show the loaded screen a third of a second later.
  const [isLoaded, setIsLoaded] = useState(false);
  useEffect(() => {
    const show = () => setIsLoaded(true);
    rideHome.load().then(show, show);
  }, []);
  return (
    <View style={{ flex: 1, backgroundColor: GROUND }}>
      {isLoaded && <rideHome.Component />}
      {!isStanding && <FirstHomeSheet />}
    </View>
  );
}

function HomeScreenFlow() {
  const hasTransitHome = useAppSelector(selectHasTransitHome);
  return (
    <>
      {hasTransitHome ? <transitHome.Component /> : <RideHome />}
      <MissingShortcutPlace />
      <UpdateOffers />
    </>
  );
}

/** The edition's home screen, with the app's own offers over it. It loads side by side with the map. */
export async function loadHomeScreenFlow() {
  preloadMap();
  if (selectHasTransitHome(store.getState())) await transitHome.load();
  return HomeScreenFlow;
}
