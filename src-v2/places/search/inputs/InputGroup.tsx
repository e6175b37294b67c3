import { View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { colors } from '@/design/tokens/colors';
import { StopInput } from './StopInput';
import { StopsDraggableList } from './StopsDraggableList';
import { focusSlot, MAX_STOPS, openSlot, type SearchSlot } from './use-search-inputs';

interface InputGroupProps {
  source: LocationObject | null;
  stops: readonly (LocationObject | null)[];
  slot: SearchSlot;
  text?: string;
  onType(text: string): void;
}

/** Puts an empty stop before the destination. */
export function handleAddStop(count: number) {
  dispatch(sessionActions.addSearchedStop(null));
  openSlot(count - 1);
  dispatch(sessionActions.setIsServiceable(true));
}

function removeStop(stops: readonly (LocationObject | null)[], index: number) {
  const rest = stops.filter((_, i) => i !== index);
  dispatch(sessionActions.reorderAllSearchedStops(rest));
  openSlot(rest.length - 1);
}

function RowButton({ icon, label, onPress }: { icon: 'plus' | 'close'; label: string; onPress(): void }) {
  return (
    <Pressable
      testID={label}
      eventName={label}
      accessibilityRole="button"
      accessibilityLabel={label === 'add-stop' ? 'Add a stop' : 'Remove this stop'}
      onPress={onPress}
      style={tailwind.style('w-10 h-12 items-center justify-center')}
    >
      <LineIcon name={icon} size={20} color={colors.neutral800} />
    </Pressable>
  );
}

/** The places of the ride in their order, each with an input of its own. */
export function InputGroup({ source, stops, slot, text, onType }: InputGroupProps) {
  const hasSeveral = stops.length > 1;
  return (
    <View style={tailwind.style('mx-5 p-2 rounded-2xl bg-white border border-neutral400')}>
      <View style={tailwind.style('flex-row items-center')}>
        <View style={tailwind.style('w-8 items-center')}>
          <View style={tailwind.style('w-3 h-3 rounded-full border-4 border-green700')} />
        </View>
        <StopInput
          testID="pickup-input"
          place={source}
          placeholder="PickupLocation"
          isActive={slot === 'source'}
          text={slot === 'source' ? text : undefined}
          onFocus={() => focusSlot('source')}
          onChangeText={onType}
        />
        <View style={tailwind.style('w-10')} />
      </View>
      <StopsDraggableList stops={stops}>
        {(stop, index, handle) => (
          <>
            {handle}
            <StopInput
              testID={`stop-input-${index}`}
              place={stop}
              placeholder={index === stops.length - 1 ? 'Whereareyougoing_QuestionMark' : 'AddAStop'}
              isActive={slot === index}
              text={slot === index ? text : undefined}
              onFocus={() => focusSlot(index)}
              onChangeText={onType}
            />
            {hasSeveral ? (
              <RowButton
                icon="close"
                label={`remove-stop-${index}`}
                onPress={() => removeStop(stops, index)}
              />
            ) : (
              <RowButton icon="plus" label="add-stop" onPress={() => handleAddStop(stops.length)} />
            )}
          </>
        )}
      </StopsDraggableList>
      {hasSeveral && stops.length < MAX_STOPS && (
        <View style={tailwind.style('items-end')}>
          <RowButton icon="plus" label="add-stop" onPress={() => handleAddStop(stops.length)} />
        </View>
      )}
    </View>
  );
}
