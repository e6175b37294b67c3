import { View } from 'react-native';
import { selectSearchedSource, selectSearchedStops } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { FloatingMapButton } from './FloatingMapButton';
import { goOn } from './go-on';

/** The way on once all places are set, and until then the way to set one on the map. */
export function SearchContinueButton() {
  const source = useAppSelector(selectSearchedSource);
  const stops = useAppSelector(selectSearchedStops);
  const isComplete = [source, ...stops].every(place => place?.serviceable);
  if (!isComplete) return <FloatingMapButton />;
  return (
    <View style={{ padding: 16 }}>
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
