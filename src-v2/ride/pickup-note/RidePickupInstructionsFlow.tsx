/*
 * Shows the pickup note of a booking on the ride screen and swaps it for the editor in place. A
 * save raises the booking's edit count in the store, and the selector compares that count with the
 * configured limit, so editing turns off as soon as the limit is reached.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { HardwareBackpressHandler } from '@/app/back-press/HardwareBackpressHandler';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { useRide } from '@/booking/use-ride';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Text } from '@/design/text/Text';
import { NoteEditor } from './NoteEditor';
import { noteTexts } from './note-texts';
import { SavedNote } from './SavedNote';
import { usePickupNote } from './use-pickup-note';

/**
 * The note for the driver on the ride screen, until the ride starts. It is edited in
 * place, a few times for each booking.
 */
export function RidePickupInstructionsFlow({ bookingId }: { bookingId: string }) {
  const { ride, source } = useRide(bookingId);
  // Any status but `NEW` passes no place, which is how the note goes away once the ride starts.
  const note = usePickupNote(ride?.status === 'NEW' ? source : undefined);
  const [isInlineEditing, setIsInlineEditing] = useState(false);
  // With a limit of 3, the counts 0 to 2 allow an edit and 3 doesn't.
  const canEditPickupInstructions = useAppSelector(
    state =>
      selectBookingWithId(state, bookingId).pickupInstructionsEditCount <
      selectNewFeatureFlags(state).pickupInstructionsMaxEditCount,
  );
  // Stands after the hooks, whose order must be the same on each render.
  if (!note) return null;

  const close = () => setIsInlineEditing(false);
  // The only path that counts an edit: cancelling and the back press call `close` alone.
  const onSaved = () => {
    dispatch(bookingActions.incrementPickupInstructionsEditCount({ id: bookingId, payload: undefined }));
    close();
  };
  // Without a note the row itself invites the rider to add one, so the title is left out until
  // there is a text or a recording, or the editor is open.
  const hasTitle = isInlineEditing || !!(note.saved?.instruction || note.saved?.audioBase64);
  return (
    <View testID="ride-note" style={{ gap: 8 }}>
      {hasTitle && (
        <Text textKey={noteTexts.NoteForYourDriver} type="body-1" tone="muted" accessibilityRole="header" />
      )}
      {isInlineEditing ? (
        <HardwareBackpressHandler onHardwareBackPress={close}>
          <NoteEditor {...note} onSaved={onSaved} onCancel={close} />
        </HardwareBackpressHandler>
      ) : (
        <SavedNote
          note={note.saved}
          canEdit={canEditPickupInstructions}
          onEditPress={() => setIsInlineEditing(true)}
        />
      )}
      {!canEditPickupInstructions && (
        <Text textKey={noteTexts.NoteEditLimitReached} type="body-6" tone="muted" />
      )}
    </View>
  );
}
