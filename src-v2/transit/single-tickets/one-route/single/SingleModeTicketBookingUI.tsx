/*
 * Lays out the booking of one bus route: the two stops, the way back, the payment footer and a
 * sheet of other buses. What the rider does goes to the ticket's callbacks or mpDispatch, and the
 * new ticket comes back as a prop. The only state kept here is which stop field is open and
 * whether the sheet shows.
 */
import { type ReactNode, useState } from 'react';
import { Button } from '@/design/button/Button';
import { StateView } from '@/design/screen/StateView';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { useTheme } from '@/design/theme/theme';
import { getCachedRecentBookings } from '../../../booking/recents/recent-bookings';
import { BusRouteSelectionView } from '../../../journey/changes/BusRouteChoice';
import { frequentSection } from '../../picker/frequent-destinations';
import type { StopField } from '../../picker/StopPair';
import { oneRouteTexts as texts } from '../one-route-texts';
import { TwoStopsScreen } from '../TwoStopsScreen';
import { RouteDirectionToggle } from './RouteDirectionToggle';
import type { useSingleTicket } from './use-single-ticket';

interface SingleModeTicketBookingUIProps {
  /**
   * Typed by the hook's own result, so a change to what the hook returns shows up here as a type
   * error.
   */
  ticket: ReturnType<typeof useSingleTicket>;
  /**
   * Undefined while either stop is missing.
   */
  footer: ReactNode;
}

export function SingleModeTicketBookingUI({ ticket, footer }: SingleModeTicketBookingUIProps) {
  // The destination may be undefined although the source is known, for example after a change to a
  // route on which the old destination doesn't lie ahead.
  const { route, stations, loading, source, destination, destinationStops, mpDispatch } = ticket;
  const { serviceTier, serviceName, routeCode } = ticket;
  const theme = useTheme();
  const [opened, setOpened] = useState<StopField>();
  // Not enough by itself: the sheet also needs both stops, since it looks for buses between their
  // codes.
  const [showsRoutes, setShowsRoutes] = useState(false);

  return (
    <>
      <TwoStopsScreen
        testID="single-ticket"
        routeName={ticket.routeName}
        onBack={() => mpDispatch({ type: 'GO_BACK' })}
        action={
          source &&
          destination && (
            <Button
              type="secondary"
              size="md"
              textKey={texts.OtherBuses}
              testID="other-buses"
              onPress={() => setShowsRoutes(true)}
            />
          )
        }
        footer={footer}
        loading={loading}
        stops={stations}
        empty={
          <StateView
            icon="bus"
            titleKey={texts.RouteIsUnknown}
            action={{ textKey: 'Back', onPress: () => mpDispatch({ type: 'GO_BACK' }) }}
          />
        }
        bus={{ routeCode, serviceTier, serviceName }}
        source={source}
        destination={destination}
        sourceStops={ticket.sourceStops}
        destinationSections={[
          ...frequentSection(getCachedRecentBookings('BUS'), source, destinationStops),
          { title: '', type: 'Towards', stations: destinationStops, routeCode },
        ]}
        opened={opened}
        onOpen={setOpened}
        onSelectSource={ticket.onSource}
        onSelectDestination={ticket.onDestination}
        direction={route && <RouteDirectionToggle route={route} mpDispatch={mpDispatch} />}
      />
      {showsRoutes && source && destination && (
        <ShownSheet backgroundColor={theme.page} onClose={() => setShowsRoutes(false)}>
          <BusRouteSelectionView
            alwaysShowBook
            startStopCode={source.code}
            endStopCode={destination.code}
            destination={destination.name}
            currentRoute={{ routeCode, serviceTierType: serviceTier as never }}
            onConfirmBusChange={chosen => {
              setShowsRoutes(false);
              const { serviceTierType: tier, serviceTierName: name } = chosen;
              // The list and the ticket name the kind of bus differently. Without this renaming
              // the ticket would find no serviceTier and fall back to the route's usual kind, so
              // an AC bus chosen on an ordinary route would be searched as an ordinary one.
              const bus = { ...chosen, serviceTier: tier, serviceName: name };
              mpDispatch({ type: 'CHANGE_ROUTE', bus });
            }}
            onDismiss={() => setShowsRoutes(false)}
          />
        </ShownSheet>
      )}
    </>
  );
}
