import { View } from 'react-native';
import { selectSearchedSource, selectSearchedStops } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { tailwind } from '@/design/styling/utility-classes';
import { FloatingMapButton } from './FloatingMapButton';
import { goOn } from './go-on';
import { slotToFill } from './slot-to-fill';

/** The way on once all places are set, and until then the way to set one on the map. */
export function SearchContinueButton() {
  const source = useAppSelector(selectSearchedSource);
  const stops = useAppSelector(selectSearchedStops);
  const { bottom } = useSafeAreaInsets();
  const isComplete = slotToFill('source', source, stops) === undefined;
  if (!isComplete) return <FloatingMapButton />;
  return (
    <View style={[tailwind.style('px-5 pt-3'), { paddingBottom: bottom }]}>
      <Button
        testID="searchContinueButton"
        eventName="searchContinueButton"
        textKey="Continue"
        onPress={() => {
          dispatch(sessionActions.setIsPickup(true));
          goOn('continue');
        }}
      />
    </View>
  );
}
