/*
 * Lays out the booking of a single ticket on one bus route. The ticket object from the hook owns
 * the route, the stops and both choices, and changes go back through its handlers or as dispatched
 * actions. Local state covers only what is open: one of the two stop lists, or the sheet with
 * other buses. The body moves from a placeholder through failure or an unknown route to the stop
 * pair, and the ride summary joins it once there is a source.
 */
import { type ReactNode, useState } from 'react';
import { Button } from '@/design/button/Button';
import { LoadFailure } from '@/design/screen/LoadedContent';
import { StateView } from '@/design/screen/StateView';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { useTheme } from '@/design/theme/theme';
import { getCachedRecentBookings } from '../../../booking/recents/recent-bookings';
import { BusRouteSelectionView } from '../../../planning/sheets/BusRouteChoice';
import { type StopField, StopPair } from '../../picker/StopPair';
import { frequentSection } from '../../stops/frequent-destinations';
import { oneRouteTexts as texts } from '../one-route-texts';
import { RideSummary } from '../RideSummary';
import { RouteScreen, StopsPickerShimmer } from '../RouteScreen';
import { RouteDirectionToggle } from './RouteDirectionToggle';
import type { useSingleTicket } from './use-single-ticket';

interface SingleModeTicketBookingUIProps {
  ticket: ReturnType<typeof useSingleTicket>;
  routeName: string;
  /**
   * Built by the parent and shown only while no stop list is open.
   */
  footer: ReactNode;
}

export function SingleModeTicketBookingUI({ ticket, routeName, footer }: SingleModeTicketBookingUIProps) {
  const { route, stations, loading, source, destination, destinationStops, mpDispatch } = ticket;
  const { serviceTier, serviceName } = ticket;
  const theme = useTheme();
  // Undefined means that both stop lists are closed. While one is open the footer is hidden.
  const [opened, setOpened] = useState<StopField>();
  // The sheet also needs both stops, so it disappears if either is lost even while this is true.
  const [showsRoutes, setShowsRoutes] = useState(false);
  // The end of the route's whole list, not the rider's destination. It is undefined while the list
  // is empty.
  const lastStop = stations.at(-1)?.name;

  // The order of the checks matters: loading and failure come first, so that missing stops are
  // reported as an unknown route only after a load that ended without an error.
  const content = () => {
    if (loading.isLoading) return <StopsPickerShimmer />;
    if (loading.error) return <LoadFailure onRetry={loading.retry} />;
    // A ride needs one stop to board and a later one to get off. With a single stop there would be
    // nowhere to go, so that case is treated like a missing route.
    if (!route || stations.length < 2)
      return (
        <StateView
          icon="bus"
          titleKey={texts.RouteIsUnknown}
          action={{ textKey: 'Back', onPress: () => mpDispatch({ type: 'GO_BACK' }) }}
        />
      );
    // The frequent destinations come before the full list of stops ahead, so a stop may be offered
    // in both sections.
    return (
      <StopPair
        source={source}
        destination={destination}
        sourceStops={ticket.sourceStops}
        destinationSections={[
          ...frequentSection(getCachedRecentBookings('BUS'), source, destinationStops),
          { title: '', type: 'Towards', stations: destinationStops, routeCode: route.code },
        ]}
        opened={opened}
        onOpen={setOpened}
        onSelectSource={ticket.onSource}
        onSelectDestination={ticket.onDestination}
        direction={<RouteDirectionToggle route={route} mpDispatch={mpDispatch} />}
      >
        {source && (
          <RideSummary
            source={source}
            routeCode={route.code}
            serviceTier={serviceTier}
            serviceName={serviceName}
            lastStop={lastStop}
          />
        )}
      </StopPair>
    );
  };

  // The sheet is a sibling of the screen, not part of its content, so it doesn't depend on which
  // body is shown.
  return (
    <>
      <RouteScreen
        testID="single-ticket"
        routeName={routeName}
        lastStop={lastStop}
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
        footer={!opened && footer}
      >
        {content()}
      </RouteScreen>
      {showsRoutes && source && destination && (
        <ShownSheet backgroundColor={theme.page} onClose={() => setShowsRoutes(false)}>
          <BusRouteSelectionView
            alwaysShowBook
            startStopCode={source.code}
            endStopCode={destination.code}
            destination={destination.name}
            currentRoute={{ routeCode: route?.code ?? '', serviceTierType: serviceTier as never }}
            onConfirmBusChange={({ routeCode, serviceTierType, serviceTierName }) => {
              // Closes the sheet before the change is dispatched, since the sheet compares buses
              // for the stops chosen until now.
              setShowsRoutes(false);
              const bus = { routeCode, serviceTier: serviceTierType, serviceName: serviceTierName };
              mpDispatch({ type: 'CHANGE_ROUTE', bus });
            }}
            onDismiss={() => setShowsRoutes(false)}
          />
        </ShownSheet>
      )}
    </>
  );
}
