import { View } from 'react-native';
import { Shimmer } from '@/design/loading/Shimmer';
import { tailwind } from '@/design/styling/utility-classes';

/** Stands in the ride's sheet until the booking has come. */
export const RideConfirmedShimmer = () => (
  <View testID="ride-loading" style={tailwind.style('gap-4')}>
    <Shimmer width="65%" height={26} />
    <Shimmer height={64} borderRadius={16} />
    <View style={tailwind.style('flex-row items-center gap-3')}>
      <Shimmer width={48} height={48} borderRadius={24} />
      <Shimmer height={36} wrapperStyle="flex-1" />
      <Shimmer width={120} height={72} borderRadius={12} />
    </View>
  </View>
);
