import { CARD_TAB_BAR_GAP, DruskLiveTrackingHost } from '../live-journey/DruskLiveTrackingHost';
import { NearbyBusesTutorial } from '../tutorial/NearbyBusesTutorial';

/** What lies over the whole home: the way to the journey under way, and the tutorial. */
export const AboveTabs = () => (
  <>
    <DruskLiveTrackingHost bottom={CARD_TAB_BAR_GAP} />
    <NearbyBusesTutorial />
  </>
);
