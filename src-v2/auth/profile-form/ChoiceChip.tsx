import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { AnyTextKey } from '@/i18n/translate';

interface ChoiceChipProps {
  textKey?: AnyTextKey;
  text?: string;
  isChosen: boolean;
  onPress: () => void;
  testID: string;
  eventName: string;
}

export const ChoiceChip = ({ textKey, text, isChosen, onPress, testID, eventName }: ChoiceChipProps) => (
  <Pressable
    testID={testID}
    eventName={eventName}
    accessibilityRole="radio"
    aria-checked={isChosen}
    onPress={onPress}
    style={tailwind.style(
      'h-11 px-4 rounded-full items-center justify-center border',
      isChosen ? 'bg-neutral900 border-neutral900' : 'bg-white border-neutral400',
    )}
  >
    <Text
      textKey={textKey}
      textWithoutTranslation={text}
      type="body-1"
      style={tailwind.style(isChosen ? 'text-white' : 'text-neutral900')}
    />
  </Pressable>
);
