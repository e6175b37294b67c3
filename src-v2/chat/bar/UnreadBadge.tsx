import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/**
 * A count on the corner of a picture or an icon. Screen readers hear it from the button that it stands on.
 */
export function UnreadBadge({ count }: { count: number }) {
  const theme = useTheme();
  if (count === 0) return null;
  return (
    <View
      aria-hidden
      testID="unread-badge"
      style={[
        theme.style('absolute min-w-4.5 h-4.5 px-1 items-center justify-center rounded-full bg-danger'),
        { top: -5, end: -6 },
      ]}
    >
      <Text textWithoutTranslation={count > 9 ? '9+' : count} type="micro" tone="onInverse" />
    </View>
  );
}
