import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { MapProvider } from '@/maps/MapProvider';
import { MAP_BEFORE_RIDE } from '@/maps/map-slice';
import { HomeSheet } from './HomeSheet';

export const HomeScreen = () => (
  <View style={tailwind.style('flex-1')}>
    <MapProvider mapId={MAP_BEFORE_RIDE}>
      <HomeSheet />
    </MapProvider>
  </View>
);
