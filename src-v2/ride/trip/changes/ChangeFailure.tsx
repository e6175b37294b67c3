/*
 * Shows a failure as a red row with an icon. The text must arrive translated, since it is drawn as
 * it is, and the alert role with the assertive live region has screen readers announce it at once.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/** Says above a confirm button why its change wasn't made. */
export function ChangeFailure({ text }: { text: string }) {
  const theme = useTheme();
  return (
    <View
      testID="change-failure"
      accessibilityRole="alert"
      aria-live="assertive"
      style={theme.style('flex-row items-center gap-2 p-3 rounded-xl bg-dangerSoft')}
    >
      <LineIcon name="alert" size={18} color={theme.danger} />
      <Text textWithoutTranslation={text} type="body-4" tone="danger" style={theme.style('flex-1')} />
    </View>
  );
}
