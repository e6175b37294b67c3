/*
 * Shows the journey's map with a card floating over its lower part, and steers the camera around
 * that card. The card reports its measured layout to `JourneyRoute`, which waits for it before it
 * draws the legs and fits the view. The camera then shows either the legs still ahead or, while
 * `usePosing` says so, the whole journey framed for the menu's preview picture.
 */
import { type ReactNode, use, useEffect, useEffectEvent, useState } from 'react';
import { type LayoutRectangle, ScrollView, View } from 'react-native';
import { initialCoordinate } from '@/config/shared-constants';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { TargetIcon } from '@/maps/controls/TargetIcon';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapProvider } from '@/maps/MapProvider';
import { MapContext } from '@/maps/map-context';
import { multiModelDrawRoute } from '@/maps/route/journey-drawing';
import { isFinished, type Legs } from '../../journey/live-leg';
import { planningTexts } from '../../journey/planning-texts';
import { MapButton } from '../../planning/view/JourneyHeader';
import { drawingOf, RiderOnMap } from '../map/RiderOnMap';
import { PREVIEW_SHAPE } from './JourneyOptionsPopup';
import { usePosing } from './use-posing';

const MARGIN = 36;
const PICTURE_MARGIN = 20;
const CARD_MARGIN = 12;

interface JourneyMapProps {
  journeyId: string;
  legs: Legs;
}

/** Draws the journey, and brings what is left of it into view at each new leg. */
function JourneyRoute({ journeyId, legs, card }: JourneyMapProps & { card?: LayoutRectangle }) {
  const theme = useTheme();
  const { mapRef } = use(MapContext);
  const { top } = useSafeAreaInsets();
  // A string compares by value, so a new `legs` array with the same content triggers no redraw. A
  // leg such as "AUTO,false,40" causes one when it finishes or when its number of waypoints
  // changes.
  const shape = legs
    .map(leg => [leg.transitMode, isFinished(leg), leg.staticInfo.filteredRouteWaypoints.length])
    .join();
  const isPosing = usePosing(journeyId);
  const isMeasured = !!card;

  const show = (shown: Legs, edgePadding: { top: number; bottom: number }) =>
    mapRef.current?.fitToCoordinates({
      coordinates: shown.flatMap(leg => drawingOf(leg).coordinates),
      edgePadding,
    });
  // The last leg is kept even when finished, so that the camera still has coordinates at the
  // journey's end. With a card 300 high the bottom padding is 336; as the card floats 12 above the
  // edge, 24 remain free over it.
  const showRest = () =>
    show(
      legs.filter(leg => !isFinished(leg) || leg.isLastLeg),
      { top: top + MARGIN, bottom: (card?.height ?? 0) + MARGIN },
    );
  /** Brings the journey into the strip across the map's middle that the preview shows. */
  const pose = ({ y, width, height }: LayoutRectangle) => {
    // Adding both margins gives back the map's full width: a card 336 wide means 360, and a strip
    // about 138 high.
    const strip = (width + 2 * CARD_MARGIN) / PREVIEW_SHAPE;
    // `y + height + CARD_MARGIN` is the map's height. For 800, each side gets (800 - 138) / 2 + 20
    // = 351, which leaves the route about 98 in the middle.
    const side = (y + height + CARD_MARGIN - strip) / 2 + PICTURE_MARGIN;
    show(legs, { top: side, bottom: side });
  };
  // An effect event reads the newest `legs` and `card` without depending on them, so a card that
  // merely grows doesn't move the camera under the rider's fingers. The parameters only name what
  // triggers a redraw.
  const draw = useEffectEvent((_shape: string, _isPosing: boolean) => {
    if (!mapRef.current) return;
    multiModelDrawRoute(
      mapRef.current,
      Object.fromEntries(legs.map((leg, place) => [place, [drawingOf(leg)]])),
    );
    if (isPosing && card) pose(card);
    else showRest();
  });
  useEffect(() => {
    // Before the card is measured its height would count as 0, and the route would be fitted
    // behind it.
    if (isMeasured) draw(shape, isPosing);
  }, [shape, isMeasured, isPosing]);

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
  footer,
  children,
}: JourneyMapProps & { footer: ReactNode; children: ReactNode }) {
  const theme = useTheme();
  const [card, setCard] = useState<LayoutRectangle>();
  // Computed once, on mount: later rider positions don't shift the map's start. Without legs the
  // default coordinate is used.
  const [start] = useState(() => (legs[0] ? toLatLng(legs[0].riderLocation) : initialCoordinate));
  // A layout of height 0 is ignored, so `card` is either missing or a real measurement.
  return (
    <MapProvider
      mapId={`live-journey-overview-${journeyId}`}
      initialCoordinate={start}
      showsNativeUserLocation={false}
    >
      <JourneyRoute journeyId={journeyId} legs={legs} card={card} />
      <RiderOnMap journeyId={journeyId} />
      <View
        onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && setCard(layout)}
        style={[
          theme.style('absolute rounded-3xl bg-surface'),
          floatingShadow,
          { left: CARD_MARGIN, right: CARD_MARGIN, bottom: CARD_MARGIN, maxHeight: '80%' },
        ]}
      >
        {/* On a small phone the content scrolls, and the main button stays in sight. */}
        <ScrollView contentContainerStyle={theme.style('p-4 pb-3')}>{children}</ScrollView>
        <View style={theme.style('px-4 pb-4')}>{footer}</View>
      </View>
    </MapProvider>
  );
}
