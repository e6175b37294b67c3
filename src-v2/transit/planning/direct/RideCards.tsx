/*
 * Picks the card for a ride by its vehicle type and lets the rider reshape the ride there. A metro
 * shows the route details alone; the bus card adds other buses and the notice of a moved stop, the
 * train card a class switch. Choices aren't kept here: they go out through mpDispatch, and the
 * cards are drawn again from the quote, routes and leg that the ride then holds.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { Pressable } from '@/design/press/pressables';
import { Switch } from '@/design/selection/Switch';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { legEnds } from '../../legs/leg-ends';
import type { VehicleType } from '../../modes/modes';
import { BusList } from '../../single-tickets/BusList';
import { DisclaimerBox } from '../../single-tickets/DisclaimerBox';
import { directTexts as texts } from '../../single-tickets/direct-texts';
import { wayOf } from '../../single-tickets/payment/quote-choice';
import { JourneyLegsList } from '../cells/JourneyLegsList';
import type { JourneyMapData } from '../map/journey-map-data';
import { SingleModeBusSourceChangePopUp } from './DirectPopUps';
import { EditSource } from './EditSource';
import type { SingleMode } from './use-single-mode-flow';

interface RideCardProps {
  ride: SingleMode;
  leg: LegInfo;
  mapData: JourneyMapData;
}

/** The ride from stop to stop, drawn as the leg of a journey is. */
function RouteDetails({ ride, leg, mapData }: RideCardProps) {
  // The via link needs a second route to choose from. The change of class is turned off in the
  // list, since trains have ClassToggle for it.
  return (
    <>
      <JourneyLegsList
        legs={[leg]}
        journeyMapData={mapData}
        skippedLegOrders={{}}
        railChanges={{ canChangeClass: false, canChangeVia: ride.routes.length > 1 }}
        mpDispatch={ride.mpDispatch}
      />
      <EditSource ride={ride} />
    </>
  );
}

function BusTransitCard(card: RideCardProps) {
  const { ride, leg } = card;
  const theme = useTheme();
  const { quote, routes, stops, mpDispatch } = ride;
  // Gives an empty string for a leg that isn't a bus or has no route name; the filter below relies
  // on this to drop buses that couldn't be labelled.
  const nameOf = (of: (typeof routes)[number]) => {
    const info = ride.legOf(of).legExtraInfo;
    return (info.tag === 'Bus' && info.contents.routeName) || '';
  };
  // The chosen quote is left out by identity, so it has to be one of the objects in routes. Each
  // other bus is listed under its wayOf key, by which ViaChoice picks a route, too.
  const others = routes
    .filter(other => other !== quote && nameOf(other))
    .map(other => ({
      routeCode: wayOf(other),
      routeNumber: nameOf(other),
      handleOnPress: (newJourneyLegId: string) =>
        mpDispatch({ type: 'SELECT_ALTERNATE_JOURNEY_LEG', legOrder: 0, newJourneyLegId }),
    }));
  const boarding = legEnds(leg).origin?.stop;
  // Holds only after the rider chose a route and when both names are known. Names are compared,
  // not codes, so two codes under one name don't count as a move. The notice is keyed by the
  // boarding code: a further change of stop tells it again, while a redraw with the same stop
  // doesn't.
  const isMoved =
    ride.isRouteChosen && boarding?.name && stops.originStop.name && boarding.name !== stops.originStop.name;
  return (
    <>
      <RouteDetails {...card} />
      {others.length > 0 && (
        <View style={theme.style('gap-2')}>
          <Text textKey={texts.OtherBusesThisWay} type="body-1" />
          <BusList busList={others} />
        </View>
      )}
      <DisclaimerBox legmode="Bus" serviceTiers={[quote?.serviceTierType]} />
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

/** Nothing where the chosen route has only one class. */
function ClassToggle({ ride: { quote, classes, mpDispatch } }: { ride: SingleMode }) {
  const theme = useTheme();
  const isFirstClass = quote?.serviceTierType === 'FIRST_CLASS';
  // Looks for the opposite class: from FIRST_CLASS to SECOND_CLASS, and from anything else, a
  // missing quote included, to FIRST_CLASS.
  const other = classes.find(
    each => each.serviceTierType === (isFirstClass ? 'SECOND_CLASS' : 'FIRST_CLASS'),
  );
  if (!quote || !other) return null;
  // Switches by quote id and keeps no state, so the switch moves once the ride holds the new
  // quote. The price text uses the absolute difference: with fares of 10 and 100 it says 90 in
  // either position.
  const handleClassToggle = () =>
    mpDispatch({ type: 'SELECT_AND_CHANGE_VEHICLE_TIER', legOrder: 0, quoteId: other.quoteId });
  return (
    <Pressable
      testID="train-class-toggle"
      eventName="train-class-toggle"
      accessibilityRole="switch"
      aria-checked={isFirstClass}
      onPress={handleClassToggle}
      style={theme.style('flex-row items-center gap-3 px-3 py-2 rounded-2xl border border-line')}
    >
      <View style={theme.style('flex-1')}>
        <Text textKey={texts.TravelFirstClass} type="body-1" />
        <Text
          textKey={texts.FirstClassCostsMore}
          args={[amountText(Math.abs(other.price - quote.price))]}
          type="body-4"
          tone="muted"
        />
      </View>
      <Switch isOn={isFirstClass} />
    </Pressable>
  );
}

const SubwayTransitCard = (card: RideCardProps) => (
  <>
    <ClassToggle ride={card.ride} />
    <RouteDetails {...card} />
    <DisclaimerBox legmode="Subway" />
  </>
);

/** What the rider sees of their ride, and can choose, by its vehicle. */
export const rideCards: Record<VehicleType, (card: RideCardProps) => ReactNode> = {
  BUS: BusTransitCard,
  METRO: RouteDetails,
  SUBWAY: SubwayTransitCard,
};
