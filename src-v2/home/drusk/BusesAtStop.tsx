import { useRef, useState } from 'react';
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { NearbyBusesRow } from '@/transit/nearby-buses/NearbyBusesRow';
import { useStartTutorial } from '../tutorial/use-start-tutorial';

/** What leaves next from the stop nearest to the rider. */
export function BusesAtStop() {
  const block = useRef<View>(null);
  const [hasBuses, setHasBuses] = useState(false);
  useStartTutorial(block, hasBuses);
  return (
    <View ref={block} collapsable={false} style={tailwind.style('px-4 pt-6')}>
      <NearbyBusesRow onBusesShown={setHasBuses} />
    </View>
  );
}
