/*
 * Draws the listed disabilities as a radio group, one row per entry in the given order. It keeps
 * no state: a press only reports the entry, and the mark moves when the parent passes another
 * choice. Words and icon come from disabilityOptionOf, also for kinds the app doesn't know.
 */
import { View } from 'react-native';
import type { Disability } from '@/api/entities/rider/account';
import { LineIcon } from '@/design/icons/LineIcon';
import { ChoiceRow } from '@/design/selection/ChoiceRow';
import { tailwind } from '@/design/styling/utility-classes';
import { disabilityOptionOf } from './disabilities';

interface DisabilityRowProps {
  disability: Disability;
  isChosen: boolean;
  onPress: () => void;
  testID: string;
}

export function DisabilityRow({ disability, ...choice }: DisabilityRowProps) {
  // An unknown tag without a description is shown as the tag itself, with the "user" icon.
  const { icon, ...label } = disabilityOptionOf(disability);
  return (
    <ChoiceRow
      {...choice}
      {...label}
      eventName="choose-disability"
      icon={<LineIcon name={icon} size={22} />}
    />
  );
}

interface DisabilityOptionsProps {
  /** The kinds that the backend lists. */
  disabilityData: readonly Disability[];
  /**
   * Compared by id, so it needn't be the same object as the listed one.
   */
  chosen: Disability | undefined;
  onPress: (disability: Disability) => void;
}

/** The one picker of disabilities: for onboarding, the edit form and the preferences. */
export const DisabilityOptions = ({ disabilityData, chosen, onPress }: DisabilityOptionsProps) => (
  <View accessibilityRole="radiogroup" style={tailwind.style('gap-2')}>
    {disabilityData.map(disability => (
      <DisabilityRow
        key={disability.id}
        testID={`disability-${disability.id}`}
        disability={disability}
        isChosen={disability.id === chosen?.id}
        onPress={() => onPress(disability)}
      />
    ))}
  </View>
);
