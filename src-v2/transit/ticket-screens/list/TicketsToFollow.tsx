/*
 * Lists the journeys cached on the device in order of use, each as a row whose press leads to the
 * live journey.
 */
import { View } from 'react-native';
import { useTheme } from '@/design/theme/theme';
import { goToLiveJourney } from '../../live/exits';
import { useOfflineTickets } from '../../tickets/offline-tickets';
import { useInOrderOfUse } from '../../tickets/order-of-use';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { TicketRow } from './TicketRow';

/** The journeys that the rider has tickets for. Each is followed only once the rider starts it. */
export function TicketsToFollow() {
  const theme = useTheme();
  const tickets = useInOrderOfUse(useOfflineTickets().cachedJourneys);
  // A row whose ticket has run out renders nothing, so this can be empty though tickets isn't.
  return (
    <View style={theme.style('gap-3')}>
      {tickets.map(journey => (
        <TicketRow
          key={journey.journeyId}
          journey={journey}
          textKey={texts.FollowThisJourney}
          id={`follow-${journey.journeyId}`}
          onPress={() => goToLiveJourney(journey.journeyId)}
        />
      ))}
    </View>
  );
}
