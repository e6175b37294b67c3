/*
 * Stacks the given lines in rows. Each text is also its row's key, so the texts in one list have
 * to differ.
 */
import { View } from 'react-native';
import { LineIcon } from '../icons/LineIcon';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';

/** Lines that are ready to show, each behind a check mark. */
export function BulletPoint({ items }: { items: readonly string[] }) {
  const theme = useTheme();
  // Stays below `useTheme`, since hooks must run in the same order on every render, even when the
  // list turns empty.
  if (items.length === 0) return null;
  return (
    <View style={theme.style('gap-3')}>
      {items.map(item => (
        <View key={item} style={theme.style('flex-row gap-3')}>
          <LineIcon name="check" size={20} color={theme.success} />
          <Text textWithoutTranslation={item} type="body" style={theme.style('flex-1')} />
        </View>
      ))}
    </View>
  );
}
