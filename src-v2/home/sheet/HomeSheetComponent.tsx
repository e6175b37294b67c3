/*
 * Stacks the contents of the home sheet: the advertisement card with the search flow inside it, a
 * card for when the location is off, and the list of places. One recenterLocation serves both the
 * advertisement card and the search flow.
 */
import { use } from 'react';
import Animated from 'react-native-reanimated';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { useMountEnterStyle } from '@/design/motion/use-mount-enter-style';
import { tailwind } from '@/design/styling/utility-classes';
import { PositionAccessContext } from '@/places/location/use-rider-position';
import { HomeContentList } from '../content/HomeContentList';
import { useRecenter } from '../map/use-recenter';
import { HomeAdvertisementCard } from '../offers/HomeAdvertisementCard';
import { WhereAreYouGoingFlow } from '../search-bar/WhereAreYouGoingFlow';
import { homeSheetStands } from './home-sheet-stands';
import { LocationOffCard } from './LocationOffCard';

const APPEAR_MS = 400;

/**
 * The dynamic import keeps the modal's module from being loaded until this function is called.
 */
const RedBusModal = lazyHelper(
  'The bus partner opens without a question:',
  async () => (await import('../partner/RedBusModal')).RedBusModal,
);

/** What the home sheet shows while no ride is being put together. */
export function HomeSheetComponent() {
  // While the latch is still closed, at the first start, the duration is 0 and the contents take
  // over from FirstHomeSheet without an animation. Once the sheet has stood, a new mount gets 400
  // ms. The zero offset rules out a vertical slide.
  const appearing = useMountEnterStyle({
    duration: homeSheetStands.isOpen() ? APPEAR_MS : 0,
    fromTranslateY: 0,
  });
  const recenterLocation = useRecenter();
  const { isOff, turnOn } = use(PositionAccessContext);
  return (
    <Animated.View style={[tailwind.style('flex-1'), appearing]}>
      <HomeAdvertisementCard ownsSheetTop recenterLocation={recenterLocation}>
        <WhereAreYouGoingFlow recenterLocation={recenterLocation} />
      </HomeAdvertisementCard>
      {isOff && <LocationOffCard onTurnOn={turnOn} />}
      <HomeContentList />
      <RedBusModal />
    </Animated.View>
  );
}
