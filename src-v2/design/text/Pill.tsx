import { View } from 'react-native';
import type { AnyTextKey } from '@/i18n/translate';
import { useTheme } from '../theme/theme';
import { Text } from './Text';

/** A short text in a coloured pill, which draws attention to its row. */
export function Pill({ textKey }: { textKey: AnyTextKey }) {
  const theme = useTheme();
  return (
    <View style={theme.style('px-2.5 py-1 rounded-full bg-infoSoft')}>
      <Text textKey={textKey} type="body-7" tone="info" numberOfLines={1} />
    </View>
  );
}
