/*
 * Draws the bar at the foot of the journey screen, first as a shimmering outline and then with
 * duration, arrival, fare and the buttons passed as children. Both states sit in FooterFrame, so
 * their padding and safe area match. Skipped legs are dropped before the fare is summed, and the
 * legs that remain decide whether a taxi is part of the sum and which label stands under it.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Animated, { SlideInDown } from 'react-native-reanimated';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { useAppSelector } from '@/app/store/hooks';
import { useEachSecond } from '@/app/time/use-each-second';
import { selectAppConfig } from '@/config/selectors';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Shimmer } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import type { JourneyDispatch } from '../../journey/changes/journey-action';
import { durationOf } from '../../journey/journey-schedule';
import { planningTexts as texts } from '../../journey/planning-texts';
import { formatTime } from '../../network/departure-times';
import { legsFareText } from '../journey-fares';

/**
 * The bottom inset is added as padding, so the buttons stay clear of the system's own bar while
 * the background reaches the edge of the screen.
 */
function FooterFrame({ testID, children }: { testID: string; children: ReactNode }) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  return (
    <View
      testID={testID}
      style={[theme.style('gap-2 px-4 pt-3 border-t border-fill'), { paddingBottom: bottom }]}
    >
      {children}
    </View>
  );
}

/**
 * Built once for the module, so renders of the loading footer share one animation.
 */
const rising = SlideInDown.springify().damping(50).stiffness(400).mass(1);

/** Keeps the footer's place while the journey loads. */
export function LoadingFooter() {
  const theme = useTheme();
  return (
    <FooterFrame testID="journey-footer-loading">
      <Animated.View entering={rising} style={theme.style('gap-2')}>
        <View style={theme.style('flex-row gap-2')}>
          <Shimmer height={44} borderRadius={8} wrapperStyle="flex-1" />
          <Shimmer width={44} height={44} borderRadius={22} />
        </View>
        <View style={theme.style('flex-row gap-2')}>
          <Shimmer height={56} borderRadius={16} wrapperStyle="flex-1" />
          <Shimmer height={56} borderRadius={16} wrapperStyle="flex-1" />
        </View>
      </Animated.View>
    </FooterFrame>
  );
}

interface JourneyFooterProps {
  journey: JourneyInfoResp;
  /** NaN while it isn't known. */
  arrivesAt(): number;
  /**
   * Keyed by leg order. A missing key and false both mean that the leg is travelled.
   */
  skippedLegOrders: Readonly<Record<number, boolean>>;
  /**
   * Decides what an absent fare looks like: a shimmer while it may still come, a dash once it
   * isn't awaited.
   */
  isAwaitingFares: boolean;
  mpDispatch: JourneyDispatch;
  /** The buttons to pay or start. */
  children: ReactNode;
}

/** The payment area: how long the journey takes and what it costs. */
export function JourneyFooter({
  journey,
  arrivesAt,
  skippedLegOrders,
  isAwaitingFares,
  mpDispatch,
  children,
}: JourneyFooterProps) {
  const theme = useTheme();
  const { includeAutoFareInTransitFare } = useAppSelector(selectAppConfig).uiConfig;
  const legs = journey.legs.filter(({ order }) => !skippedLegOrders[order]);
  // Everything but taxis, so walks are in here too.
  const tickets = legs.filter(({ travelMode }) => travelMode !== 'Taxi');
  // Fewer tickets than legs means that at least one taxi was filtered out.
  const hasTaxi = tickets.length < legs.length;
  // The taxi is part of the sum if the config says so, or if nothing but walks is left beside it,
  // as the total would otherwise leave out the only paid ride. Walk and Taxi are summed together;
  // with the setting off, Bus and Taxi show the bus fare alone, labelled as excluding the taxi.
  // For a journey of taxis only, tickets is empty, and every() is true on an empty list.
  const isTaxiCounted =
    includeAutoFareInTransitFare || tickets.every(({ travelMode }) => travelMode === 'Walk');
  const fare = legsFareText(isTaxiCounted ? legs : tickets);
  // Read again through useEachSecond, because the arrival can move as time passes. NaN is falsy,
  // so the arrival line is left out while the time isn't known.
  const arrival = useEachSecond(arrivesAt);
  return (
    <FooterFrame testID="journey-footer">
      <View style={theme.style('flex-row gap-4')}>
        <View style={theme.style('flex-1')}>
          <Text
            textWithoutTranslation={formatTimeFromSeconds(durationOf(journey, skippedLegOrders), true)}
            type="subhead-800"
          />
          {!!arrival && (
            <Text textKey={texts.ArriveByTime} args={[formatTime(arrival)]} type="body-4" tone="muted" />
          )}
        </View>
        <View style={theme.style('items-end')}>
          {!fare && isAwaitingFares ? (
            <Shimmer width={64} height={24} borderRadius={8} />
          ) : (
            <Text testID="journey-fare" textWithoutTranslation={fare ?? '–'} type="subhead-800" />
          )}
          {hasTaxi ? (
            <Pressable
              testID="journey-auto-info"
              eventName="journey-auto-info"
              accessibilityRole="button"
              hitSlop={14}
              onPress={() => mpDispatch({ type: 'SHOW_AUTO_INFO_POPUP' })}
            >
              <Text
                textKey={isTaxiCounted ? texts.IncludingAuto : texts.ExcludingAuto}
                type="body-4"
                tone="muted"
                style={theme.style('underline')}
              />
            </Pressable>
          ) : (
            <Text textKey={texts.JourneyTotalFare} type="body-4" tone="muted" />
          )}
        </View>
      </View>
      {children}
    </FooterFrame>
  );
}
