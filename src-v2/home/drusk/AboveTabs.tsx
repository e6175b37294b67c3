import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DruskLiveTrackingHost } from '../live-journey/DruskLiveTrackingHost';
import { NearbyBusesTutorial } from '../tutorial/NearbyBusesTutorial';
import { DRUSK_TAB_BAR_HEIGHT } from './tab-bar-size';

/** What lies over the whole home: the way to the journey under way, and the tutorial. */
export function AboveTabs() {
  const { bottom } = useSafeAreaInsets();
  return (
    <>
      <DruskLiveTrackingHost />
      <NearbyBusesTutorial bottomInset={DRUSK_TAB_BAR_HEIGHT + bottom} />
    </>
  );
}
