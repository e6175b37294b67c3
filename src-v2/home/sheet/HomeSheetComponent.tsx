import { use } from 'react';
import { View } from 'react-native';
import Animated, { Easing, FadeIn, ReduceMotion } from 'react-native-reanimated';
import { tailwind } from '@/design/styling/utility-classes';
import { PositionAccessContext } from '@/places/location/use-rider-position';
import { useRecenter } from '../map/use-recenter';
import { WhereAreYouGoingFlow } from '../search-bar/WhereAreYouGoingFlow';
import { GreetingHeader } from './GreetingHeader';
import { HomeContentList } from './HomeContentList';
import { LocationOffCard } from './LocationOffCard';

const appear = FadeIn.duration(400).easing(Easing.out(Easing.cubic)).reduceMotion(ReduceMotion.System);

/** What the home sheet shows while no ride is being put together. */
export function HomeSheetComponent() {
  const recenterLocation = useRecenter();
  const { isOff, turnOn } = use(PositionAccessContext);
  return (
    <Animated.View entering={appear} style={tailwind.style('flex-1')}>
      <GreetingHeader />
      <View style={tailwind.style('pt-1')}>
        <WhereAreYouGoingFlow recenterLocation={recenterLocation} />
      </View>
      {isOff && <LocationOffCard onTurnOn={turnOn} />}
      <HomeContentList />
    </Animated.View>
  );
}
