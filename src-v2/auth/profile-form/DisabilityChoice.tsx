/*
 * Fetches the list of disabilities and offers them below a label, while the choice itself is kept
 * by the parent.
 */
import { View } from 'react-native';
import type { Disability } from '@/api/entities/rider/account';
import { useDisabilityListGetQuery } from '@/app/endpoints/profile-endpoints';
import { DisabilityOptions } from '../disability/DisabilityOptions';
import { FieldLabel } from './FieldLabel';

interface DisabilityChoiceProps {
  chosen: Disability | undefined;
  /**
   * Options are matched by id, not by object: with 'd3' chosen, a press on 'd3' passes undefined.
   */
  onChoose: (disability: Disability | undefined) => void;
}

/** Lets riders say what help they need, so that drivers know. Pressed again, a choice is taken back. */
export function DisabilityChoice({ chosen, onChoose }: DisabilityChoiceProps) {
  // Empty while loading and after a failure too, so the label never stands there without options.
  const { data: disabilityData = [] } = useDisabilityListGetQuery();
  if (disabilityData.length === 0) return null;
  return (
    <View>
      <FieldLabel textKey="DisabilityOptional" />
      <DisabilityOptions
        disabilityData={disabilityData}
        chosen={chosen}
        onPress={disability => onChoose(disability.id === chosen?.id ? undefined : disability)}
      />
    </View>
  );
}
