/*
 * Shows the whole journey on a map with a card of content laid over its lower part. The card
 * reports its height once it is laid out, and JourneyRoute waits for that height before it draws,
 * since the view must leave room for the card. After that the route is drawn again when a leg's
 * mode, finished state or number of waypoints changes. JourneyRoute has to sit inside MapProvider,
 * from whose context it takes the map.
 */
import { type ReactNode, use, useEffect, useEffectEvent, useState } from 'react';
import { AppState, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { TargetIcon } from '@/maps/controls/TargetIcon';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapProvider } from '@/maps/MapProvider';
import { MapContext } from '@/maps/map-context';
import { multiModelDrawRoute } from '@/maps/route/journey-drawing';
import { planningTexts } from '../../../planning/planning-texts';
import { MapButton } from '../../../planning/view/JourneyHeader';
import { drawingOf, RiderOnMap } from '../../screens/map/RiderOnMap';
import { isFinished, type Legs } from '../legs/live-leg';
import { captureMapSnapshotSafely } from '../map-snapshots';

/**
 * Kept free beyond the top inset and the card, so that the route doesn't touch either.
 */
const MARGIN = 36;

interface JourneyMapProps {
  journeyId: string;
  legs: Legs;
}

/** Draws the journey, and brings what is left of it into view at each new leg. */
function JourneyRoute({ journeyId, legs, cardHeight }: JourneyMapProps & { cardHeight: number }) {
  const theme = useTheme();
  const { mapRef } = use(MapContext);
  const { top } = useSafeAreaInsets();
  // A string compares by value, so a new legs array with the same content doesn't redraw the map.
  // A walk and a bus ride give, for example, "WALK,false,12,BUS,false,40".
  const shape = legs
    .map(leg => [leg.transitMode, isFinished(leg), leg.staticInfo.filteredRouteWaypoints.length])
    .join();
  // The height is 0 until the card's first layout.
  const isMeasured = cardHeight > 0;

  const showRest = () => {
    // The last leg stays even when it is finished, so there is still something to fit at the end
    // of the journey.
    const rest = legs.filter(leg => !isFinished(leg) || leg.isLastLeg);
    // The padding has to be set before the fit that relies on it.
    mapRef.current?.addMapPadding({ top: top + MARGIN, bottom: cardHeight + MARGIN });
    mapRef.current?.fitToCoordinates({ coordinates: rest.flatMap(leg => drawingOf(leg).coordinates) });
  };
  // An effect event reads the current legs and card height without making them triggers of the
  // effect. The argument is unused and stands for what did trigger it.
  const draw = useEffectEvent((_shape: string) => {
    if (!mapRef.current) return;
    // Each leg is keyed by its place in the journey, so two legs of the same mode stay apart.
    multiModelDrawRoute(
      mapRef.current,
      Object.fromEntries(legs.map((leg, place) => [place, [drawingOf(leg)]])),
    );
    showRest();
    void captureMapSnapshotSafely(mapRef, journeyId, AppState.currentState, 1000);
  });
  // A later change of the card's height doesn't redraw, because isMeasured stays true. void keeps
  // the effect from returning a value that React would take for a cleanup.
  useEffect(() => void (isMeasured && draw(shape)), [shape, isMeasured]);

  return (
    <View style={[theme.style('absolute right-4'), { top }]}>
      <MapButton testID="live-recenter" labelKey={planningTexts.ShowWholeJourney} onPress={showRest}>
        <TargetIcon color={theme.text} size={22} />
      </MapButton>
    </View>
  );
}

/** The map of the overview, with its card laid over it. */
export function LiveJourneyOverviewUI({
  journeyId,
  legs,
  children,
}: JourneyMapProps & { children: ReactNode }) {
  const theme = useTheme();
  const [cardHeight, setCardHeight] = useState(0);
  // Set once at the first render, so the map's starting point doesn't follow the rider. It is
  // undefined when there are no legs.
  const [initialCoordinate] = useState(() => legs[0] && toLatLng(legs[0].riderLocation));
  return (
    <MapProvider
      mapId={`live-journey-overview-${journeyId}`}
      initialCoordinate={initialCoordinate}
      showsNativeUserLocation={false}
    >
      <JourneyRoute journeyId={journeyId} legs={legs} cardHeight={cardHeight} />
      <RiderOnMap journeyId={journeyId} />
      <View
        onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && setCardHeight(layout.height)}
        style={[
          theme.style('absolute left-3 right-3 bottom-3 rounded-3xl bg-surface'),
          floatingShadow,
          { maxHeight: '80%' },
        ]}
      >
        <ScrollView contentContainerStyle={theme.style('p-4')}>{children}</ScrollView>
      </View>
    </MapProvider>
  );
}
