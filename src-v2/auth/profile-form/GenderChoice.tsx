/*
 * Lays out one chip for each gender as a radio group. The parent keeps the choice, and a press on
 * the chosen chip passes the same gender again, so a choice can be changed but not taken back.
 */
import { View } from 'react-native';
import type { Gender } from '@/api/enums/api-enums';
import { tailwind } from '@/design/styling/utility-classes';
import type { AnyTextKey } from '@/i18n/translate';
import { ChoiceChip } from './ChoiceChip';

/**
 * Sets the order of the chips, and is also the list that the profile form checks a prefilled
 * gender against.
 */
export const genderOptions: [Gender, AnyTextKey][] = [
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
    {genderOptions.map(([gender, textKey]) => (
      <ChoiceChip
        key={gender}
        testID={`gender-${gender}`}
        eventName="choose-gender"
        textKey={textKey}
        isChosen={gender === chosen}
        onPress={() => onChoose(gender)}
      />
    ))}
  </View>
);
