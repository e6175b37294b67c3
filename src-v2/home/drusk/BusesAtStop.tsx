import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { NearbyBusesRow } from '@/transit/nearby-buses/NearbyBusesRow';

/** What leaves next from the stop nearest to the rider. */
export const BusesAtStop = () => (
  <View style={tailwind.style('px-5 pt-6')}>
    <NearbyBusesRow />
  </View>
);
