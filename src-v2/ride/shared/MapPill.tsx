import { useWindowDimensions } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';

/** On a narrower phone, the texts of several pills don't fit beside each other. */
const ROOM_FOR_TEXTS = 380;

interface MapPillProps {
  /** Names its click event, too. */
  testID: string;
  icon: LineIconName;
  textKey: AnyTextKey;
  isAlarm?: boolean;
  /** Shows its text on the smallest phone, too. */
  keepsText?: boolean;
  onPress(): void;
}

/** One of the buttons on top of the ride's map. */
export const MapPill = ({ testID, icon, textKey, isAlarm, keepsText, onPress }: MapPillProps) => {
  const theme = useTheme();
  const t = useTranslate();
  const isNarrow = useWindowDimensions().width < ROOM_FOR_TEXTS;
  const showsText = keepsText || !isNarrow;
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      accessibilityLabel={showsText ? undefined : t(textKey)}
      onPress={onPress}
      style={[
        theme.style(
          'flex-row items-center justify-center gap-1.5 h-11 rounded-full',
          !showsText ? 'w-11' : isNarrow ? 'px-3' : 'px-4',
          isAlarm ? 'bg-danger' : 'bg-surface',
        ),
        floatingShadow,
      ]}
    >
      <LineIcon name={icon} size={18} color={isAlarm ? theme.onInverse : undefined} />
      {showsText && <Text textKey={textKey} type="body-1" tone={isAlarm ? 'onInverse' : 'text'} />}
    </Pressable>
  );
};
