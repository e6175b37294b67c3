import { View } from 'react-native';
import { useTheme } from '../theme/theme';

interface PaginationDotsProps {
  count: number;
  index: number;
}

/** Which slide of how many is in view. */
export const PaginationDots = ({ count, index }: PaginationDotsProps) => {
  const theme = useTheme();
  return (
    <View
      style={theme.style('flex-row justify-center gap-2')}
      importantForAccessibility="no-hide-descendants"
      aria-hidden
    >
      {Array.from({ length: count }, (_, position) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: a dot is its place
          key={position}
          style={theme.style('h-2 rounded-full', position === index ? 'w-6 bg-primary' : 'w-2 bg-line')}
        />
      ))}
    </View>
  );
};
