/*
 * Shows the ride greeting twice, once in the flow of the page and once floating in a box 220 high,
 * and holds the sheet index from the context at 1 while the page is mounted.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { TeshvaliOmrunGreeting } from '@/ride/trip/forms/TeshvaliOmrunGreeting';
import { Specimens } from '../Specimens';

export function Greeting() {
  const { sheetAnimatedIndex } = useAnimatedContextValues('rideConfirmed');
  useEffect(() => {
    // The floating card shows only while the ride's sheet is at its middle stop.
    const before = sheetAnimatedIndex.get();
    sheetAnimatedIndex.set(1);
    // The index belongs to the context and outlives this page, so the value read before the change
    // is put back on unmount.
    return () => sheetAnimatedIndex.set(before);
  }, [sheetAnimatedIndex]);
  return (
    <>
      <Specimens title="In the ride’s sheet">
        <TeshvaliOmrunGreeting />
      </Specimens>
      <Specimens title="Floating">
        <View style={{ height: 220 }}>
          <TeshvaliOmrunGreeting bottomSheetSnapPoints={[0, 0]} />
        </View>
      </Specimens>
    </>
  );
}
