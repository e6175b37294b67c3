/*
 * Draws one bus as two layers that share the same data. The lower layer shows the route tile,
 * destination, time badge and an optional second line, and is hidden from accessibility on both
 * platforms. The upper one is a transparent press area filling the whole row, which takes the tap
 * and carries one spoken sentence built from the same fields, so a new visible detail has to be
 * added to that sentence too.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { NearbyBusArrival } from './arrivals';
import { BusEtaBadge } from './BusEtaBadge';
import { BusRouteTile } from './BusRouteTile';
import { etaLabelOf, etaOf } from './bus-eta';
import { nearbyBusesTexts as texts } from './nearby-buses-texts';

/** On such a screen a name and its time have hardly room in one line. */
export const NARROW = 360;

/**
 * Translucent because the press area lies above the texts: an opaque colour would cover them while
 * a finger is down.
 */
const pressedTint = { backgroundColor: 'rgba(20, 23, 31, 0.06)' };

interface BusArrivalRowProps {
  bus: NearbyBusArrival;
  /**
   * Gets back the very object passed in as `bus`, not a copy; NearbyBusesRow relies on that to
   * find the stop it belongs to.
   */
  onPress(bus: NearbyBusArrival): void;
  testID: string;
  eventName: string;
  /**
   * Left out, a long destination may take two lines.
   */
  singleLineDestination?: boolean;
}

/**
 * Joins the parts with commas, and `filter(Boolean)` drops those that came out undefined, false or
 * empty, so a bus without a tier or destination leaves no stray comma. Later times [12, 25] are
 * joined by the translated "and", giving "12 and 25" in English.
 */
const spokenLabelOf = (bus: NearbyBusArrival, t: ReturnType<typeof useTranslate>) =>
  [
    t(texts.SpokenBus, [bus.busRouteNumber]),
    bus.serviceTier,
    bus.destination && t(texts.SpokenTowards, [bus.destination]),
    etaLabelOf(etaOf(bus)),
    bus.laterEtaMinutes.length > 0 && t(texts.SpokenThenIn, [bus.laterEtaMinutes.join(` ${t('and')} `)]),
  ]
    .filter(Boolean)
    .join(', ');

/** The next bus of a route at a stop. */
export function BusArrivalRow({
  bus,
  onPress,
  testID,
  eventName,
  singleLineDestination,
}: BusArrivalRowProps) {
  const theme = useTheme();
  const t = useTranslate();
  // A width of exactly 360 still counts as wide, the same edge that NearbyBusesRow tests with
  // `>=`.
  const isNarrow = useWindowDimensions().width < NARROW;
  const { busRouteCode: routeCode, busRouteNumber, destination, serviceTier, isScheduled } = bus;
  // No later buses give an empty string, which the next line takes as "nothing to show".
  const later = bus.laterEtaMinutes.map(minutes => t(texts.DurationMin, [minutes])).join(', ');
  // Later times take precedence over the word for a timetable-only bus, so that word appears only
  // when no further bus is known. The badge's grey still marks the bus as scheduled in either
  // case.
  const second = later ? t(texts.ThenEtaMinutes, [later]) : isScheduled && t(texts.Scheduled);
  return (
    <View>
      <View
        aria-hidden
        importantForAccessibility="no-hide-descendants"
        style={theme.style('flex-row items-center py-3 min-h-[68px]', isNarrow ? 'gap-2 px-3' : 'gap-3 px-4')}
      >
        <BusRouteTile routeNumber={busRouteNumber} />
        <View style={theme.style('flex-1 gap-1')}>
          <View style={theme.style('flex-row flex-wrap items-center', isNarrow ? 'gap-1' : 'gap-2')}>
            <Text
              textWithoutTranslation={destination ? t(texts.ToDestination, [destination]) : busRouteNumber}
              type="subhead-3"
              numberOfLines={singleLineDestination ? 1 : 2}
              style={styles.destination}
            />
            <BusEtaBadge eta={etaOf(bus)} />
          </View>
          {(serviceTier || second) && (
            <View style={theme.style('flex-row flex-wrap items-center gap-x-2')}>
              {!!serviceTier && (
                <View style={theme.style('px-1.5 rounded-md border border-line')}>
                  <Text textWithoutTranslation={serviceTier.toUpperCase()} type="body-11" tone="muted" />
                </View>
              )}
              {!!second && (
                <Text
                  textWithoutTranslation={second}
                  type="body-4"
                  tone="muted"
                  numberOfLines={2}
                  style={theme.style('shrink')}
                />
              )}
            </View>
          )}
        </View>
      </View>
      {/* Over the texts, so that screen readers hear one sentence in their place. */}
      <Pressable
        testID={testID}
        eventName={eventName}
        eventProps={{ routeCode, isScheduled }}
        accessibilityRole="button"
        accessibilityLabel={spokenLabelOf(bus, t)}
        onPress={() => onPress(bus)}
        style={({ pressed }) => [StyleSheet.absoluteFill, pressed && pressedTint]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  /** Where so much doesn't fit beside the time, that goes below. */
  destination: { flexGrow: 1, flexShrink: 1, flexBasis: 90 },
});
