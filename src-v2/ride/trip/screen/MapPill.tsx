/*
 * Draws a floating pill with an icon and a translated text, and passes its presses on to the
 * caller. The pill keeps no state: the caller decides through isAlarm whether it has its plain or
 * its alarm look.
 */
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import type { AnyTextKey } from '@/i18n/translate';

interface MapPillProps {
  /** Names its click event, too. */
  testID: string;
  icon: LineIconName;
  textKey: AnyTextKey;
  /**
   * Switches background, icon and text together. Changing just one of them would put a colour on a
   * background that it wasn't chosen for. Left out, it means the plain look.
   */
  isAlarm?: boolean;
  onPress(): void;
}

/** One of the buttons on top of the ride's map. */
export const MapPill = ({ testID, icon, textKey, isAlarm, onPress }: MapPillProps) => {
  const theme = useTheme();
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      onPress={onPress}
      style={[
        theme.style(
          'flex-row items-center gap-1.5 h-11 px-4 rounded-full',
          isAlarm ? 'bg-danger' : 'bg-surface',
        ),
        floatingShadow,
      ]}
    >
      <LineIcon name={icon} size={18} color={isAlarm ? theme.onInverse : undefined} />
      <Text textKey={textKey} type="body-1" tone={isAlarm ? 'onInverse' : 'text'} />
    </Pressable>
  );
};
