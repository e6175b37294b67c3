/*
 * Draws a pill that acts as one radio option. It keeps no state: isChosen sets its colours and
 * what a screen reader is told, and a press only calls onPress, so the parent has to see to it
 * that one option at a time is chosen.
 */
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';

interface ChoiceChipProps {
  textKey?: AnyTextKey;
  /**
   * Shown as it stands, for labels that have no text key.
   */
  text?: string;
  isChosen: boolean;
  onPress: () => void;
  testID: string;
  eventName: string;
}

export const ChoiceChip = ({ textKey, text, isChosen, onPress, testID, eventName }: ChoiceChipProps) => {
  const theme = useTheme();
  return (
    <Pressable
      testID={testID}
      eventName={eventName}
      accessibilityRole="radio"
      aria-checked={isChosen}
      onPress={onPress}
      style={theme.style(
        'h-11 px-4 rounded-full items-center justify-center border',
        isChosen ? 'bg-primary border-primary' : 'bg-surface border-line',
      )}
    >
      <Text
        textKey={textKey}
        textWithoutTranslation={text}
        type="body-1"
        tone={isChosen ? 'onPrimary' : 'text'}
      />
    </Pressable>
  );
};
