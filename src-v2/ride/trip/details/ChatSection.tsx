/*
 * Renders a single heading or nothing, from the ride's status, a feature flag and the chat session
 * id kept for the ride.
 */
import { useAppSelector } from '@/app/store/hooks';
import { selectCurrentChatSessionIdWithId } from '@/booking/ride-selectors';
import { useRide } from '@/booking/use-ride';
import { selectFeatureFlags } from '@/config/selectors';
import { Text } from '@/design/text/Text';
import { detailsTexts } from '../../shared/details/details-texts';

/** The heading over the booking's details, where neither a chat nor trusted contacts take its place. */
export function ChatSection({ bookingId }: { bookingId: string }) {
  const { ride } = useRide(bookingId);
  const offersContacts = useAppSelector(state => selectFeatureFlags(state).rideStartContactTrustedContacts);
  const hasChat = useAppSelector(state => !!selectCurrentChatSessionIdWithId(state, ride?.id));
  // A chat session hides the heading only until the trip is in progress; from then on it shows
  // again, even if the session id is still set.
  if (!ride || offersContacts || (hasChat && ride.status !== 'INPROGRESS')) return null;
  return (
    <Text textKey={detailsTexts.BookingDetailsforthisjourney} type="subhead-800" accessibilityRole="header" />
  );
}
