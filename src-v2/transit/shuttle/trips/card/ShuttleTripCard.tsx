/*
 * Draws one trip as a pressable card with its times above and its facts below, and gives the card
 * a single spoken label. What is shown and what is spoken are derived from the same arrival by the
 * same helpers, so the two agree. The route's badge isn't looked up here: the parent resolves it
 * through the exported hook and passes it in.
 */
import { StyleSheet } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { ScalePressable } from '@/design/press/ScalePressable';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import type { PremiumBusArrival } from '../../../buses/premium/premium-slots';
import { shownClock } from '../../../buses/premium/premium-times';
import { shuttleTexts as texts } from '../../shuttle-texts';
import { type RouteTagBadge, resolveRouteTagBadge } from './route-tag';
import { ShuttleTripFactsSection } from './ShuttleTripFactsSection';
import { ShuttleTripTimesSection } from './ShuttleTripTimesSection';
import * as layout from './trip-card-layout';

/**
 * Used for both the drawn times and the spoken label. A change of the format here changes what is
 * heard as well as what is seen.
 */
export const timesOf = ({ startTime, startMeridiem, endTime, endMeridiem }: PremiumBusArrival) => ({
  pickupTime: shownClock(startTime, startMeridiem, 'hh:mmA'),
  dropTime: shownClock(endTime, endMeridiem, 'hh:mmA'),
});

/** How long a live shuttle takes to the rider's stop. Empty once it has passed the stop. */
const etaOf = ({ eta, isLive, status }: PremiumBusArrival) => (isLive && status !== 'busCrossed' ? eta : '');

/** Says what the card shows, in the order of its texts, so that a spoken command finds it. */
function spokenTrip(arrival: PremiumBusArrival): [DefinedTextKey, string[]] {
  const { pickupTime, dropTime } = timesOf(arrival);
  const { busTagNumber } = arrival;
  const seats = String(arrival.seats);
  const eta = etaOf(arrival);
  // The values fill the text by position, so their order has to match the chosen key. With an eta
  // of '5 min' and 9 seats, the seats come fourth; without an eta they move up to third.
  const start = [pickupTime, dropTime, ...(eta ? [eta] : []), seats];
  if (busTagNumber) {
    // Eta and bus number may each be missing, which makes four texts. A new optional value would
    // need its own variants, or the later values would land in the wrong places.
    const key = eta ? texts.ShuttleTripCardA11y : texts.ShuttleTripCardNoEtaA11y;
    return [key, [...start, busTagNumber]];
  }
  return [eta ? texts.ShuttleTripCardNoVehicleA11y : texts.ShuttleTripCardNoEtaNoVehicleA11y, start];
}

/** What the running edition says of a route's tag. */
export function useShuttleRouteTagBadge() {
  const badges = useAppSelector(state => selectAppConfig(state).flowConfig.shuttleRouteTagBadges);
  // Returns a function, so one call of the hook can serve many tags. It yields undefined for a tag
  // without an enabled badge.
  return (routeTag: string | undefined) => resolveRouteTagBadge(routeTag, badges);
}

/**
 * Without `isSelected` the border takes the surface colour and `aria-pressed` is left undefined.
 */
interface ShuttleTripCardProps {
  arrival: PremiumBusArrival;
  routeTagBadge?: RouteTagBadge;
  isSelected?: boolean;
  disabled?: boolean;
  onPress(): void;
}

/** One shuttle trip to choose: its times, its seats, and how far away the shuttle is. */
export function ShuttleTripCard({
  arrival,
  routeTagBadge,
  isSelected,
  disabled,
  onPress,
}: ShuttleTripCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { pickupTime, dropTime } = timesOf(arrival);
  const trip = t(...spokenTrip(arrival));
  return (
    <ScalePressable
      testID={`shuttle-trip-${arrival.id}`}
      eventName="shuttle-trip-card"
      eventProps={{ arrivalId: arrival.id }}
      accessibilityLabel={routeTagBadge ? `${routeTagBadge.a11yLabel}, ${trip}` : trip}
      aria-pressed={isSelected}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.card,
        floatingShadow,
        { backgroundColor: theme.surface, borderColor: isSelected ? layout.SELECTED_BORDER : theme.surface },
      ]}
    >
      <ShuttleTripTimesSection pickup={pickupTime} drop={dropTime} badge={routeTagBadge} />
      <ShuttleTripFactsSection
        busTagNumber={arrival.busTagNumber ?? ''}
        seats={arrival.seats}
        seatColor={arrival.seatColor}
        eta={etaOf(arrival)}
      />
    </ScalePressable>
  );
}

/**
 * The border takes up room inside the card, so the paddings give up as much: 20 - 2 = 18 at the
 * top and 16 - 2 = 14 at the sides. The border is there even when unselected, so choosing a card
 * doesn't shift its contents.
 */
const BORDER = 2;

/**
 * `overflow: 'hidden'` cuts the shuttle's picture at the card's edge, as the facts row lets it
 * hang out below.
 */
const styles = StyleSheet.create({
  card: {
    height: layout.SHUTTLE_TRIP_CARD_HEIGHT,
    gap: layout.ROW_GAP,
    paddingTop: layout.CARD_PADDING_TOP - BORDER,
    paddingHorizontal: layout.CARD_PADDING_HORIZONTAL - BORDER,
    overflow: 'hidden',
    borderRadius: layout.SHUTTLE_TRIP_CARD_RADIUS,
    borderWidth: BORDER,
  },
});
