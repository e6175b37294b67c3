/*
 * Fills the screen with the stops of one ride: the vehicle's picture, the header, the scrolling
 * strip of stops, the step after the ride and a button to close it all. It keeps no state about
 * the journey, and derives everything from `leg` and `legs` at each render, so a newer leg from
 * the parent moves the vehicle along the strip. Closing is left to the parent through
 * `onHideDetails`, which the button and the back press share.
 */
import { useRef } from 'react';
import { ScrollView, View } from 'react-native';
import Animated, { SlideInLeft } from 'react-native-reanimated';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { DetailTracking } from '../../buses/strip/DetailTracking';
import { isConnected, type Legs, type LiveJourneyLeg, legAfter } from '../../journey/live-leg';
import {
  buildDetailedLiveHeaderProps,
  getInTransitHeaderContent,
} from '../../live/engine/props/header-content';
import { destinationEta, timeIn, vehicleWordOf } from '../../live/engine/props/live-words';
import { stripModeOf } from '../../live/engine/props/next-leg';
import {
  mapLegToOverviewUITransitType,
  type OverviewUITransitType,
} from '../../live/engine/props/overview-props';
import { screenTexts as texts } from '../../live/screen-texts';
import { MODES } from '../../modes/modes';
import { StepRow } from '../pieces/StepRow';
import { VehiclePicture } from '../pieces/VehiclePicture';
import { DetailedLiveHeader } from './DetailedLiveHeader';

/**
 * Space left above the current stop when the list scrolls to it, so that the row before it stays
 * in sight.
 */
const ROW_ABOVE = 56;

/**
 * `leg` is the ride on show, and `legs` the whole journey it belongs to, needed to find what comes
 * after it.
 */
interface TrackingProps {
  leg: LiveJourneyLeg;
  legs: Legs;
}

/**
 * The strip reports where it has laid out the current stop, and the list then scrolls there less
 * `ROW_ABOVE`: a stop at 200 scrolls to 144, while one at 30 would give -26 and is held at 0.
 */
function TransitTracking({ leg, legs }: TrackingProps) {
  const theme = useTheme();
  const list = useRef<ScrollView>(null);
  // All positions in the strip are indexes into this array, so its order must be that of the ride.
  // With five stops the rider boards at 0, is close at 3 and gets off at 4. A current stop that
  // isn't in the array gives -1.
  const stops = leg.staticInfo.onRouteStops;
  // The next leg only lends its first line colour to the end of the strip, and only when the two
  // legs are connected.
  const next = legAfter(legs, leg);
  return (
    <ScrollView ref={list} tabIndex={0} style={theme.style('flex-1 border-t border-fill')}>
      <DetailTracking
        mode={stripModeOf(leg)}
        routeStops={stops.map(({ name = '', stopCode }) => ({ stopName: name, stopCode }))}
        currentLocationStopIndex={stops.findIndex(
          ({ stopCode }) => stopCode === leg.realTimeInfo.currentStop?.stopCode,
        )}
        boardingStopIndex={0}
        approachingDestinationStopIndex={stops.length - 2}
        finalDestinationStopIndex={stops.length - 1}
        destinationStopSubtitle={timeIn(destinationEta(leg))}
        nextLegMetroLineColor={isConnected(leg, next) ? next?.staticInfo.lineColor?.[0] : undefined}
        onCurrentStopLayout={y => list.current?.scrollTo({ y: Math.max(y - ROW_ABOVE, 0) })}
      />
    </ScrollView>
  );
}

/** The step after this ride. */
function MiniTransitInfo({ info }: { info: OverviewUITransitType }) {
  // Takes a step that is already mapped, so the row looks like those drawn by `StepRow` elsewhere.
  const theme = useTheme();
  return (
    <View style={theme.style('p-2 rounded-2xl bg-page')}>
      <StepRow step={info} />
    </View>
  );
}

/**
 * Only ever hides: the list is opened from the detail screen, which is hidden while this one
 * shows.
 */
function ExpandCollapseTrackingButton({ onPress }: { onPress(): void }) {
  const theme = useTheme();
  return (
    <Button
      testID="track-hide-bus-tracking-button"
      textKey={texts.HideDetails}
      suffix={<LineIcon name="chevron-down" size={16} color={theme.onPrimary} />}
      onPress={onPress}
    />
  );
}

/** Every stop of the ride, with the vehicle at its place. */
export function DetailedTransitTrackingUI({
  leg,
  legs,
  onHideDetails,
}: TrackingProps & { onHideDetails(): void }) {
  const theme = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const next = legAfter(legs, leg);
  // Stays undefined when no leg follows, which leaves out the row for the next step.
  const miniTransitInfoProps = next && { info: mapLegToOverviewUITransitType(next, legs, 'ETA') };
  // Back closes the list by the same callback as the button. `true` is React Native's sign that
  // the press was handled, so that it doesn't also leave the screen.
  useDebounceBackPress(() => {
    onHideDetails();
    return true;
  });
  return (
    <View
      testID="transit-tracking"
      style={[theme.style('flex-1 gap-3 px-4 bg-surface'), { paddingTop: top, paddingBottom: bottom }]}
    >
      <Animated.View entering={SlideInLeft} style={theme.style('self-start')}>
        <VehiclePicture name={MODES[vehicleWordOf(leg)].picture} width={130} />
      </Animated.View>
      <DetailedLiveHeader
        {...buildDetailedLiveHeaderProps(leg, getInTransitHeaderContent(leg, legs), true)}
      />
      <TransitTracking leg={leg} legs={legs} />
      {miniTransitInfoProps && <MiniTransitInfo {...miniTransitInfoProps} />}
      <ExpandCollapseTrackingButton onPress={onHideDetails} />
    </View>
  );
}
