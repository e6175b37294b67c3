import { View } from 'react-native';
import type { Gender } from '@/api/enums/api-enums';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { AnyTextKey } from '@/i18n/translate';

const options: [Gender, AnyTextKey][] = [
  ['FEMALE', 'Female'],
  ['MALE', 'Male'],
  ['NON_BINARY', 'NonBinary'],
  ['PREFER_NOT_TO_SAY', 'PreferNotToSay'],
];

interface GenderChoiceProps {
  chosen: Gender | undefined;
  onChoose: (gender: Gender) => void;
}

export const GenderChoice = ({ chosen, onChoose }: GenderChoiceProps) => (
  <View accessibilityRole="radiogroup" style={tailwind.style('flex-row flex-wrap gap-2')}>
    {options.map(([gender, textKey]) => {
      const isChosen = gender === chosen;
      return (
        <Pressable
          key={gender}
          testID={`gender-${gender}`}
          eventName="choose-gender"
          accessibilityRole="radio"
          accessibilityState={{ checked: isChosen }}
          onPress={() => onChoose(gender)}
          style={tailwind.style(
            'h-11 px-4 rounded-full items-center justify-center border',
            isChosen ? 'bg-neutral900 border-neutral900' : 'bg-white border-neutral400',
          )}
        >
          <Text
            textKey={textKey}
            type="body-1"
            style={tailwind.style(isChosen ? 'text-white' : 'text-neutral900')}
          />
        </Pressable>
      );
    })}
  </View>
);
