import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useTheme } from '../theme/theme';
import { Text } from './Text';

/** The word "or" between two ways to go on, the same in every language. */
export function OrSeparator({ style }: { style?: StyleProp<ViewStyle> }) {
  const theme = useTheme();
  const line = <View style={theme.style('flex-1 h-px bg-line')} />;
  return (
    <View style={[theme.style('flex-row items-center justify-center gap-3'), style]}>
      {line}
      <Text textWithoutTranslation="or" type="body" tone="muted" />
      {line}
    </View>
  );
}
