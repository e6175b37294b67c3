/*
 * Lays out the booking of a single leg inside the journey frame, with the map and the footer
 * handed in from outside. The search and the leg decide what the body holds: a shimmer, a failure
 * message, or the leg's card with its extras, each under its own condition. A bus also gets the
 * other routes and a notice when boarding has moved. Nothing here keeps state; choices go out
 * through the ride's `mpDispatch`.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { StateView } from '@/design/screen/StateView';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { InAppUpiBanner } from '@/payments/upi/InAppUpiBanner';
import { legEnds } from '../../legs/leg-ends';
import type { JourneyMapData } from '../../map/journey-map-data';
import { JourneyLegsList } from '../../planning/cells/JourneyLegsList';
import { JourneyFrame } from '../../planning/view/JourneyFrame';
import { LegsShimmer } from '../../planning/view/LegsShimmer';
import { BusList } from './BusList';
import { SingleModeBusSourceChangePopUp } from './DirectPopUps';
import { DisclaimerBox } from './DisclaimerBox';
import { directTexts as texts } from './direct-texts';
import { EditSource } from './source-picker/EditSource';
import type { SingleMode } from './use-single-mode-flow';

function BusDetails({ ride }: { ride: SingleMode }) {
  const theme = useTheme();
  const { quote, leg, routes, stops, mpDispatch } = ride;
  // Empty when the leg isn't a bus or has no route name. The filter below then drops that route,
  // so no nameless bus is offered.
  const nameOf = (of: (typeof routes)[number]) => {
    const info = ride.legOf(of).legExtraInfo;
    return (info.tag === 'Bus' && info.contents.routeName) || '';
  };
  // Quotes are compared by identity: the chosen one is left out because it is the same object as
  // in `routes`. A copy of it would be listed as another bus.
  const others = routes
    .filter(other => other !== quote && nameOf(other))
    .map(other => ({
      routeCode: other.quoteId,
      routeNumber: nameOf(other),
      // There is just one leg, so its order is 0.
      handleOnPress: (newJourneyLegId: string) =>
        mpDispatch({ type: 'SELECT_ALTERNATE_JOURNEY_LEG', legOrder: 0, newJourneyLegId }),
    }));
  const boarding = legEnds(leg).origin?.stop;
  // Stops are compared by name, and only once a route is chosen and both names are known. A route
  // boarding at "B" when the rider started from "A" brings up the notice; boarding at "A" doesn't.
  // The pop-up is keyed by the stop's code, so another boarding stop mounts it afresh.
  const isMoved =
    ride.isRouteChosen && boarding?.name && stops.originStop.name && boarding.name !== stops.originStop.name;
  return (
    <>
      {others.length > 0 && (
        <View style={theme.style('gap-2')}>
          <Text textKey={texts.OtherBusesThisWay} type="body-1" />
          <BusList busList={others} />
        </View>
      )}
      {isMoved && quote && (
        <SingleModeBusSourceChangePopUp
          key={boarding.code}
          routeNumber={nameOf(quote)}
          sourceStopName={boarding.name}
        />
      )}
    </>
  );
}

/** One ride on the map, its card, and what its ticket is good for. */
export function DirectBookingUI({
  ride,
  mapData,
  footer,
}: {
  ride: SingleMode;
  mapData: JourneyMapData;
  footer: ReactNode;
}) {
  const theme = useTheme();
  const { leg, quote, search, mpDispatch } = ride;
  return (
    <JourneyFrame
      testID="direct-booking"
      ends={ride.ends}
      mapData={mapData}
      hasPreferences={false}
      mpDispatch={mpDispatch}
      footer={footer}
    >
      <View style={theme.style('grow gap-4 px-4')}>
        {search.isLoading && <LegsShimmer />}
        {search.observingFailures && (
          <StateView
            isFailure
            icon="ticket"
            titleKey={texts.NoFaresForRide}
            descriptionKey={texts.NoFaresForRideDetail}
          />
        )}
        {leg && (
          <>
            <JourneyLegsList
              legs={[leg]}
              journeyMapData={mapData}
              skippedLegOrders={{}}
              mpDispatch={mpDispatch}
            />
            {leg.travelMode === 'Bus' && <BusDetails ride={ride} />}
            <EditSource ride={ride} />
            <DisclaimerBox legmode={leg.travelMode} serviceTiers={[quote?.serviceTierType]} />
            <InAppUpiBanner isEligible screen="journey_info" />
          </>
        )}
      </View>
    </JourneyFrame>
  );
}
