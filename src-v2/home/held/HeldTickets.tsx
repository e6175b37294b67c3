import { View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { useAskOnReturn } from '@/app/session/use-ask-on-return';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { selectTabs } from '@/config/selectors';
import { useTheme } from '@/design/theme/theme';
import { EventTicketsRow } from '@/events/tickets/EventTicketsRow';
import { useKeptTickets } from '@/events/tickets/kept-tickets';
import { useStoredPasses } from '@/transit/passes/pass-cache';
import { fetchPasses } from '@/transit/passes/refresh-passes';
import { HeldRow, TicketRow } from '@/transit/ticket-screens/list/TicketRow';
import { useOfflineTickets } from '@/transit/tickets/offline-tickets';
import { useInOrderOfUse } from '@/transit/tickets/order-of-use';
import { bringTickets } from '@/transit/tickets/use-ticket-data';
import { isHeldPass } from './held-at-hand';
import { heldTexts as texts } from './held-texts';

/** So many tickets are shown here. The tickets' own screen lists all of them. */
const MOST_TICKETS = 2;

/** The rider's tickets and passes, as far as the tab bar doesn't lead to them. */
export function HeldTickets() {
  const theme = useTheme();
  const tabs = useAppSelector(selectTabs);
  const kept = useInOrderOfUse(useOfflineTickets().cachedJourneys);
  const passes = useStoredPasses()?.data ?? [];
  // Also where tabs of their own would load them: there may be no network when they have to be shown.
  useAskOnReturn(fetchPasses);
  useAskOnReturn(bringTickets);
  const tickets = tabs.includes('TicketsTab') ? [] : kept.slice(0, MOST_TICKETS);
  // Also where a tab leads to them: a shuttle's ticket fills that tab, and they would be out of reach.
  const hasEventTickets = useKeptTickets().length > 0;
  const pass = tabs.includes('PassesTab') ? undefined : passes.find(isHeldPass);
  if (tickets.length === 0 && !hasEventTickets && !pass) return null;
  return (
    <View testID="held-tickets" style={theme.style('gap-3 px-5 pb-4')}>
      {tickets.map(journey => (
        <TicketRow
          key={journey.journeyId}
          journey={journey}
          textKey={texts.YourTicket}
          id={`held-ticket-${journey.journeyId}`}
          onPress={() =>
            navigate('ticketsTab_homeScreen', { journeyId: journey.journeyId, chosenAt: serverNow() })
          }
        />
      ))}
      {hasEventTickets && <EventTicketsRow />}
      {pass && (
        <HeldRow
          type="bus"
          textKey={texts.YourPass}
          detail={pass.passEntity.passDetails.name ?? pass.passEntity.passType.title}
          id="held-pass"
          onPress={() => navigate('passesTab_homeScreen')}
        />
      )}
    </View>
  );
}
