/*
 * Draws a pressable row with a title, an optional second line and a chevron, and leaves what a
 * press does to its caller.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

interface LinkRowProps {
  /**
   * Shown as it stands, so a caller with a text key has to translate it first.
   */
  title: string;
  /**
   * Missing or empty, it leaves no blank line under the title.
   */
  description?: string;
  /** Names its click event, too. */
  testID: string;
  onPress(): void;
}

export function LinkRow({ title, description, testID, onPress }: LinkRowProps) {
  const theme = useTheme();
  return (
    <Pressable
      role="button"
      testID={testID}
      eventName={testID}
      onPress={onPress}
      style={theme.style('flex-row min-h-14 items-center gap-3 py-2')}
    >
      <View style={theme.style('flex-1')}>
        <Text textWithoutTranslation={title} type="subhead-1" />
        {!!description && <Text textWithoutTranslation={description} type="body-4" tone="muted" />}
      </View>
      <LineIcon name="chevron-right" size={20} color={theme.faint} />
    </Pressable>
  );
}
