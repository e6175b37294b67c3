import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { sheetShadow } from '@/design/tokens/shadows';
import { MapPlaceholder } from '@/maps/MapPlaceholder';

const MAP_GROUND = '#F4F6FA';
const bar = 'rounded-full bg-neutral300';

/** Stands in for the home screen while it loads: the ground of the map, and a sheet of its shape. */
export const HomePlaceholder = () => (
  <View
    accessibilityLabel="Loading"
    style={[tailwind.style('flex-1 justify-end'), { backgroundColor: MAP_GROUND }]}
  >
    <MapPlaceholder />
    <View
      style={[tailwind.style('bg-white rounded-t-3xl px-5 pt-8 gap-4'), { height: '45%', ...sheetShadow }]}
    >
      <View style={[tailwind.style('h-16 bg-neutral300'), { borderRadius: 18 }]} />
      <View style={tailwind.style('flex-row gap-2')}>
        <View style={tailwind.style(`${bar} h-10 w-24`)} />
        <View style={tailwind.style(`${bar} h-10 w-24`)} />
      </View>
      <View style={tailwind.style(`${bar} h-3 w-1/2 mt-4`)} />
      <View style={tailwind.style(`${bar} h-3 w-2/3`)} />
    </View>
  </View>
);
