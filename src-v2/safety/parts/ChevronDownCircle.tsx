import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';

/** Says that something folds out, or with `isOpen` that it folds away. */
export function ChevronDownCircle({ size = 40, isOpen = false }: { size?: number; isOpen?: boolean }) {
  const theme = useTheme();
  const face = { width: size, height: size, transform: [{ rotate: isOpen ? '180deg' : '0deg' }] };
  return (
    <View style={[theme.style('items-center justify-center rounded-full bg-fill'), face]}>
      <LineIcon name="chevron-down" size={size * 0.6} />
    </View>
  );
}
