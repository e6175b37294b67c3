import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';

interface PaginationDotsProps {
  count: number;
  index: number;
}

/** Which slide of how many is in view. */
export const PaginationDots = ({ count, index }: PaginationDotsProps) => (
  <View
    style={tailwind.style('flex-row justify-center gap-2')}
    importantForAccessibility="no-hide-descendants"
    aria-hidden
  >
    {Array.from({ length: count }, (_, position) => (
      <View
        // biome-ignore lint/suspicious/noArrayIndexKey: a dot is its place
        key={position}
        style={tailwind.style(
          'h-2 rounded-full',
          position === index ? 'w-6 bg-neutral900' : 'w-2 bg-neutral400',
        )}
      />
    ))}
  </View>
);
