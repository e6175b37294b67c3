import { View } from 'react-native';
import type { Disability } from '@/api/entities/rider/account';
import { tailwind } from '@/design/styling/utility-classes';
import { useDisabilityListGetQuery } from '@/profile/profile-endpoints';
import { ChoiceChip } from './ChoiceChip';
import { FieldLabel } from './FieldLabel';

interface DisabilityChoiceProps {
  chosen: Disability | undefined;
  onChoose: (disability: Disability | undefined) => void;
}

/** Lets riders say what help they need, so that drivers know. Pressed again, a choice is taken back. */
export function DisabilityChoice({ chosen, onChoose }: DisabilityChoiceProps) {
  const { data: disabilities = [] } = useDisabilityListGetQuery();
  if (disabilities.length === 0) return null;
  return (
    <View>
      <FieldLabel textKey="DisabilityOptional" />
      <View style={tailwind.style('flex-row flex-wrap gap-2')}>
        {disabilities.map(disability => {
          const isChosen = disability.id === chosen?.id;
          return (
            <ChoiceChip
              key={disability.id}
              testID={`disability-${disability.id}`}
              eventName="choose-disability"
              text={disability.description ?? disability.tag ?? ''}
              isChosen={isChosen}
              onPress={() => onChoose(isChosen ? undefined : disability)}
            />
          );
        })}
      </View>
    </View>
  );
}
