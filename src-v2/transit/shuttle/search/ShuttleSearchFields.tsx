/*
 * Draws the start and the destination of a shuttle ride as two rows joined by a line, with the
 * boarding stop, or the lack of one, under the start. It keeps no state of its own: places and
 * typed texts come from the booking, and presses and typing go back through the callbacks.
 */
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { StopInput } from '@/places/search/inputs/StopInput';
import type { ShuttleBookingState, ShuttleField } from '../shuttle-slice';
import { shuttleTexts as texts } from '../shuttle-texts';

/**
 * The left column is as wide as the one that holds the marker in each row, which puts the short
 * upright line in the middle between the two markers.
 */
function SourceDestConnector() {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center')}>
      <View style={theme.style('w-8 items-center')}>
        <View style={theme.style('w-0.5 h-3 bg-line')} />
      </View>
      <View style={theme.style('flex-1 h-px ml-3 bg-line')} />
    </View>
  );
}

interface ShuttleSearchFieldsProps {
  booking: ShuttleBookingState;
  activeField: ShuttleField;
  /** Which stop the rider would board at, or that there is none. */
  sourceDistanceLabel?: { textKey: DefinedTextKey; args?: string[]; isMissing?: boolean };
  /**
   * Both rows share this callback and it doesn't say which one was typed in, so the receiver has
   * to know the active field.
   */
  onQueryChange(typed: string): void;
  onSourcePress(): void;
  onDestinationPress(): void;
}

/** From where and to where. */
export function ShuttleSearchFields({
  booking,
  activeField,
  sourceDistanceLabel,
  onQueryChange,
  onSourcePress,
  onDestinationPress,
}: ShuttleSearchFieldsProps) {
  const theme = useTheme();
  // The edited flags tell an emptied field from an untouched one: after typing a name and deleting
  // it, the row gets an empty text, while before any typing it gets undefined.
  const { sourceQuery, sourceEdited, destinationQuery, destinationEdited } = booking;
  // Only the active field counts. While it has text, the other row is marked as passed.
  const isTyping = !!(activeField === 'source' ? sourceQuery : destinationQuery);
  // The field's name is also the key of its place in the booking and the end of the testID, as in
  // shuttle-destination.
  const row = (field: ShuttleField, typed: string | undefined, onOpen: () => void) => (
    <View style={theme.style('flex-row items-center')}>
      <View style={theme.style('w-8 items-center')}>
        <View
          style={theme.style(
            'w-3 h-3 border-4',
            field === 'source' ? 'rounded-full border-success' : 'rounded-sm border-danger',
          )}
        />
      </View>
      <StopInput
        testID={`shuttle-${field}`}
        place={booking[field] ?? null}
        placeholder={field === 'source' ? texts.ShuttleFrom : texts.ShuttleTo}
        isActive={activeField === field}
        text={typed}
        isPassed={isTyping && activeField !== field}
        onOpen={onOpen}
        onChangeText={onQueryChange}
      />
    </View>
  );
  return (
    <View style={theme.style('mx-4 p-2 rounded-2xl bg-surface border border-line')}>
      {row('source', sourceEdited ? sourceQuery : undefined, onSourcePress)}
      {sourceDistanceLabel && (
        <Text
          testID="shuttle-boarding-stop"
          textKey={sourceDistanceLabel.textKey}
          args={sourceDistanceLabel.args}
          type="body-6"
          tone={sourceDistanceLabel.isMissing ? 'danger' : 'muted'}
          numberOfLines={1}
          style={theme.style('pl-11 pb-1.5 -mt-1')}
        />
      )}
      <SourceDestConnector />
      {row('destination', destinationEdited ? destinationQuery : undefined, onDestinationPress)}
    </View>
  );
}
