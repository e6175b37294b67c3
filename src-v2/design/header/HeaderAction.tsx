/*
 * Draws a pill with an icon and a translated label that reacts to a press. It sets a height but no
 * width, so a longer translation makes it wider.
 */
import type { AnyTextKey } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import type { LineIconName } from '../icons/line-icons';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';

interface HeaderActionProps {
  icon: LineIconName;
  textKey: AnyTextKey;
  onPress: () => void;
  /**
   * Doubles as the event name of the press, so renaming it for a test also changes the name that
   * is logged.
   */
  testID: string;
}

export function HeaderAction({ icon, textKey, onPress, testID }: HeaderActionProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style('flex-row items-center gap-1.5 px-4 h-10 rounded-full bg-fill')}
    >
      <LineIcon name={icon} size={16} />
      <Text textKey={textKey} type="body-1" />
    </Pressable>
  );
}
