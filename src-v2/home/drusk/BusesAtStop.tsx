import { useRef, useState } from 'react';
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { NearbyBusesRow } from '@/transit/nearby-buses/NearbyBusesRow';
import { useNearbyBusesTutorial } from '../tutorial/use-nearby-buses-tutorial';

/** What leaves next from the stop nearest to the rider. */
export function BusesAtStop() {
  const block = useRef<View>(null);
  const [hasBuses, setHasBuses] = useState(false);
  useNearbyBusesTutorial(block, hasBuses);
  return (
    <View style={tailwind.style('px-5 pt-6')}>
      <View ref={block} collapsable={false}>
        <NearbyBusesRow onBusesShown={setHasBuses} />
      </View>
    </View>
  );
}
