/*
 * Draws the pickup and the stops as rows of inputs, with buttons that add or remove a stop. A
 * change of stops is written to the store at once by `addStop`, `removeStop` or `moveStop`; the
 * index mapping they return goes to `onStopsChange`, so that typed text can follow its input. The
 * text is handed to the open slot alone, and while it isn't empty the other inputs are told that
 * they are only being passed.
 */
import { View, type ViewProps } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { placesLabels } from '../../places-labels';
import { addStop, moveStop, type NewIndex, removeStop } from './change-stops';
import { StopInput } from './StopInput';
import { StopsDraggableList } from './StopsDraggableList';
import { focusSlot, MAX_STOPS, type SearchSlot, selectIsTypedOver } from './use-search-inputs';

interface InputGroupProps {
  source: LocationObject | null;
  stops: readonly (LocationObject | null)[];
  slot: SearchSlot;
  text?: string;
  onType(text: string): void;
  onStopsChange(newIndex: NewIndex): void;
  onLayout?: ViewProps['onLayout'];
}

/** Turns to a stop, and sets `isServiceable` for it unless the pickup itself isn't served. */
function openStop(index: number) {
  focusSlot(index);
  // Read at the moment of the call, so the check uses the places as they stand in the store and
  // not as they were when the row was drawn.
  const { searchedSource, searchedStops } = store.getState().session;
  // An unserved pickup leaves the flag as it is, so turning to a served stop doesn't cover up that
  // the ride can't start where it should.
  if (searchedSource && !searchedSource.serviceable) return;
  const stop = searchedStops[index];
  // An empty stop counts as served, as there is no place yet to object to. A place whose
  // `serviceable` is false or not set gives false.
  dispatch(sessionActions.setIsServiceable(!stop || !!stop.serviceable));
}

/**
 * The label serves as test ID and event name, and also picks the spoken text: 'add-stop' is read
 * as adding, anything else as removing. Another kind of button would need a case of its own.
 */
function RowButton({ icon, label, onPress }: { icon: 'plus' | 'close'; label: string; onPress(): void }) {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <Pressable
      testID={label}
      eventName={label}
      accessibilityRole="button"
      accessibilityLabel={label === 'add-stop' ? t('AddAStop') : t(placesLabels.RemoveThisStop)}
      onPress={onPress}
      style={theme.style('w-10 h-12 items-center justify-center')}
    >
      <LineIcon name={icon} size={20} color={theme.muted} />
    </Pressable>
  );
}

/** The places of the ride in their order, each with an input of its own. */
export function InputGroup(props: InputGroupProps) {
  const { source, stops, slot, text, onType, onStopsChange, onLayout } = props;
  const theme = useTheme();
  // A single stop has the add button in its row and can't be removed. From two stops on, each row
  // has a remove button instead and the add button moves below the rows, until the limit is
  // reached: with `MAX_STOPS` at 3, it stands beside one stop, below two, and is gone at three.
  const hasSeveral = stops.length > 1;
  const followsRider = useAppSelector(({ session }) => session.pickupFollowsRider);
  const isTypedOver = useAppSelector(selectIsTypedOver);
  const { enableAddStop } = useAppSelector(selectNewFeatureFlags);
  // Without the feature, an empty view as wide as the button takes its place, so a single stop's
  // input stays in line with the pickup's, which has the same gap beside it.
  const addButton = enableAddStop ? (
    <RowButton icon="plus" label="add-stop" onPress={() => onStopsChange(addStop(stops))} />
  ) : (
    <View style={theme.style('w-10')} />
  );
  // The raised z-index keeps the inputs above the coach mark, which the same parent draws later
  // and which would otherwise cover them with its backdrop. Among the stops, only the last one
  // asks where the rider is going, since it is the destination.
  return (
    <View onLayout={onLayout} style={theme.style('z-10 mx-5 p-2 rounded-2xl bg-surface border border-line')}>
      <View style={theme.style('flex-row items-center')}>
        <View style={theme.style('w-8 items-center')}>
          <View style={theme.style('w-3 h-3 rounded-full border-4 border-success')} />
        </View>
        <StopInput
          testID="pickup-input"
          place={source}
          placeholder="PickupLocation"
          isActive={slot === 'source'}
          text={slot === 'source' ? text : undefined}
          isPassed={!!text && slot !== 'source'}
          followsRider={followsRider}
          isTypedOver={isTypedOver}
          onOpen={() => focusSlot('source')}
          onChangeText={onType}
        />
        <View style={theme.style('w-10')} />
      </View>
      <StopsDraggableList stops={stops} onMove={(from, to) => onStopsChange(moveStop(stops, from, to))}>
        {(stop, index, handle) => (
          <>
            {handle}
            <StopInput
              testID={`stop-input-${index}`}
              place={stop}
              placeholder={index === stops.length - 1 ? 'Whereareyougoing_QuestionMark' : 'AddAStop'}
              isActive={slot === index}
              text={slot === index ? text : undefined}
              isPassed={!!text && slot !== index}
              isTypedOver={isTypedOver}
              onOpen={() => openStop(index)}
              onChangeText={onType}
            />
            {hasSeveral ? (
              <RowButton
                icon="close"
                label={`remove-stop-${index}`}
                onPress={() => onStopsChange(removeStop(stops, index))}
              />
            ) : (
              addButton
            )}
          </>
        )}
      </StopsDraggableList>
      {hasSeveral && stops.length < MAX_STOPS && <View style={theme.style('items-end')}>{addButton}</View>}
    </View>
  );
}
