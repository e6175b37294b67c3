import { type StyleProp, View, type ViewStyle } from 'react-native';
import { tailwind } from '../styling/utility-classes';
import { useTheme } from '../theme/theme';
import { useThemeColors } from '../tokens/use-theme-colors';

/** The bar at the top of a sheet by which it can be pulled. */
export const SheetHandleBar = ({ style }: { style?: StyleProp<ViewStyle> }) => {
  const { Border_neutralMidLow = '#E0E0E0' } = useThemeColors();
  return (
    <View style={tailwind.style('items-center pt-2.5 pb-1.5')}>
      <View
        style={[{ width: 42, height: 4, borderRadius: 2, backgroundColor: Border_neutralMidLow }, style]}
      />
    </View>
  );
};

/** A handle that says nothing to screen readers. */
export const FerroxSheetHandle = () => {
  const theme = useTheme();
  return (
    <View accessible={false} aria-hidden style={theme.style('w-full items-center py-2.5')}>
      <View style={theme.style('w-11 h-1 rounded-full bg-line')} />
    </View>
  );
};
