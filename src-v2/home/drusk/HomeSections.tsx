import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { ServicesGrid } from './tiles/ServicesGrid';

/** What the sheet of the transit home shows below its search, from the top down. */
export function HomeSections({ isRestricted }: { isRestricted: boolean }) {
  return (
    <View style={tailwind.style('gap-6 pt-5')}>
      <ServicesGrid isDisabled={isRestricted} />
    </View>
  );
}
