/*
 * Lists rides to buy again, or suggested ones, under a title that fits the case. Placeholders
 * stand in until the list has loaded, and then each ride with both names becomes a
 * `RepeatBookingCard`. For buses, `routeChips` adds a row of line numbers above the cards when the
 * caller handles presses on them. Cards and chips report the same three codes, through separate
 * callbacks.
 */
import { ScrollView, View } from 'react-native';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Shimmer } from '@/design/loading/Shimmer';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { RecentBooking } from '../../booking/recents/recent-bookings';
import { modeTexts } from '../../modes/mode-texts';
import { BusList } from '../BusList';
import { railTexts as texts } from '../rail/rail-texts';
import { RepeatBookingCard } from './RepeatBookingCard';

/**
 * All three codes are strings, so the compiler won't notice a wrong order: route, then origin,
 * then destination.
 */
type OnRide = (routeCode: string, fromStopCode: string, toStopCode: string) => void;

interface RepeatBookingsProps {
  /** Absent until it has loaded. */
  bookingsList?: readonly RecentBooking[];
  onBookingPress: OnRide;
  /** For buses: a press on the number of a line. */
  onRoutePress?: OnRide;
  /**
   * Brings back the placeholders even when a list is already there.
   */
  isLoading?: boolean;
  vehicleType: string;
  scrollDirection?: 'horizontal' | 'vertical';
  /**
   * Off by default, so the rows don't scroll by themselves. A horizontal list needs it for the
   * rider to reach cards beyond the edge.
   */
  enableContentScroll?: boolean;
  source?: TransportStation;
  /** The list is a suggestion, and not what the rider has booked. */
  isFallback?: boolean;
}

/** One chip for each line. */
function routeChips(bookings: readonly RecentBooking[], onRoutePress: OnRide) {
  // Bookings without a short name are dropped first, since a chip would have nothing to show. Of
  // those that share a name, the first one stays: 12, 7, 12 gives the chips 12 and 7.
  const named = bookings.filter(booking => booking.routeShortName);
  return named
    .filter((booking, at) => named.findIndex(each => each.routeShortName === booking.routeShortName) === at)
    .map(({ routeCode, routeShortName = '', fromStopCode, toStopCode }) => ({
      routeCode,
      routeNumber: routeShortName,
      // Carries the stops of the first booking on that line, so the order of the list decides
      // which ride a chip stands for.
      handleOnPress: () => onRoutePress(routeCode, fromStopCode, toStopCode),
    }));
}

/** Stands where a ride will be. */
const ShimmerBookingCard = ({ isHorizontal }: { isHorizontal: boolean }) => (
  <Shimmer width={isHorizontal ? 230 : '100%'} height={64} borderRadius={16} />
);

/** The rides that the rider buys most, to buy them again with one press. */
export function RepeatBookings({
  bookingsList,
  onBookingPress,
  onRoutePress,
  isLoading,
  vehicleType,
  scrollDirection = 'vertical',
  enableContentScroll = false,
  source,
  isFallback = false,
}: RepeatBookingsProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { hideRepeatBookings } = useAppSelector(selectAppConfig).uiConfig;
  // The setting hides what the rider has booked, but not suggestions. This return has to stay
  // below the hooks, which must run on each render.
  if (hideRepeatBookings && !isFallback) return null;

  const isHorizontal = scrollDirection === 'horizontal';
  const station = source?.name;
  // 'Central' becomes 'Central Metro Station', while 'Central Metro' stays as it is, so the word
  // isn't doubled. Without a source, the translated general term is used.
  const stationLabel = !station
    ? t(modeTexts.MetroStation)
    : station.includes('Metro')
      ? station
      : `${station} Metro Station`;
  // An absent list counts as loading, but an empty one doesn't: with `isLoading` off, it gives
  // neither a title nor cards.
  const isWaiting = isLoading || !bookingsList;
  // A suggestion gets its own title whatever the vehicle type, so this case has to come first.
  const titleKey = isFallback
    ? texts.SuggestedDestinations
    : vehicleType === 'METRO'
      ? texts.BookingsFromStation
      : texts.Repeatbookings;
  // Cards are keyed by their two stop codes, so the list should hold each pair once. Rides that
  // lack either name are left out, though they still count for the title.
  return (
    <View testID="repeat-bookings" style={theme.style('gap-2')}>
      {!!bookingsList?.length && (
        <Text textKey={titleKey} args={[stationLabel]} type="body-5" tone="muted" numberOfLines={1} />
      )}
      {vehicleType === 'BUS' && onRoutePress && (
        <BusList busList={routeChips(bookingsList ?? [], onRoutePress)} isLoading={isLoading} />
      )}
      <ScrollView
        horizontal={isHorizontal}
        scrollEnabled={enableContentScroll}
        showsHorizontalScrollIndicator={false}
        style={theme.style('grow-0')}
        contentContainerStyle={theme.style('gap-2')}
      >
        {isWaiting
          ? [1, 2, 3, 4].map(place => <ShimmerBookingCard key={place} isHorizontal={isHorizontal} />)
          : bookingsList
              .filter(booking => booking.fromStopName && booking.toStopName)
              .map(booking => (
                <RepeatBookingCard
                  key={`${booking.fromStopCode}-${booking.toStopCode}`}
                  stationText={booking.fromStopName}
                  busStopText={booking.toStopName}
                  price={booking.price}
                  mode={vehicleType}
                  isFallback={isFallback}
                  onPress={() => onBookingPress(booking.routeCode, booking.fromStopCode, booking.toStopCode)}
                />
              ))}
      </ScrollView>
    </View>
  );
}
