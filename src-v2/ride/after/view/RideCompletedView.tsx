/*
 * Sums up a finished ride: the fare with a text on its payment, the fare lines, a check banner and
 * a card with the route, distance, duration and a vehicle picture. The figures are taken from
 * `booking` and `ride`; the component holds no state of its own and passes a press on the details
 * link to its parent. The window's height picks between a roomy and a compact layout, and several
 * parts are left out when they have no data.
 */
import { useWindowDimensions, View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { Button } from '@/design/button/Button';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatDistance } from '@/i18n/formats/distance';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { useTextFrom } from '@/i18n/translate';
import { paidFareText, rideSeconds } from '../../fares/bill/compute-fare-breakdown';
import { RideCheckBanner } from '../../safety/checks/banners/RideCheckBanner';
import { detailsTexts } from '../../shared/details/details-texts';
import { TripRoute } from '../../shared/details/TripRoute';
import { FareLines } from '../fare/FareLines';
import { usePaidText } from '../fare/use-paid-text';
import { CompletedTick } from './CompletedTick';
import { VR_REVIEW_FEEDBACK_SERVICE_TIER_MAPPING } from './review-vehicle-images';
import { SMALL_SCREEN } from './sheet-heights';

interface RideCompletedViewProps {
  booking: BookingAPIEntity;
  ride: RideAPIEntity;
  onOpenDetails(): void;
}

/** The ride is over: where it ended, and what there is to pay. */
export function RideCompletedView({ booking, ride, onOpenDetails }: RideCompletedViewProps) {
  const theme = useTheme();
  // On a low screen the fare moves up, or the sheet would cover it.
  const isLow = useWindowDimensions().height < SMALL_SCREEN;
  // A height of 699 is low, 700 isn't. Low also means no tick and a fare in size 32 instead of 48,
  // which together with this gap saves the space.
  const gap = isLow ? 0 : 12;
  // A booking without a tier uses the entry for `UNKNOWN_SERVICE_TYPE`, which is a car. A tier
  // that the table doesn't list gives undefined, and the card then has no picture.
  const vehicle =
    VR_REVIEW_FEEDBACK_SERVICE_TIER_MAPPING[booking.vehicleServiceTierType ?? 'UNKNOWN_SERVICE_TYPE'];
  // A text key, not the text itself. Without one, the line under the fare is left out.
  const paymentKey = usePaidText(booking);
  const seconds = rideSeconds(booking);
  // A ride under a minute counts as a full one: 25 seconds become 60. The hook runs for 0 seconds
  // as well, since hooks can't be skipped, but `facts` then drops its text.
  const duration = useTextFrom(() => formatTimeFromSeconds(Math.max(60, seconds), true));
  // A missing or zero distance and a duration of 0 seconds leave falsy entries, which are filtered
  // out before joining. So the dot stands between two facts and never beside a single one.
  const facts = [
    ride.chargeableRideDistance && formatDistance(ride.chargeableRideDistance),
    seconds > 0 && duration,
  ];
  return (
    <View style={theme.style('items-center px-6 gap-1')}>
      {!isLow && <CompletedTick />}
      <Text
        textKey="RideIsOver"
        type="subhead-700"
        accessibilityRole="header"
        style={[theme.style('px-10 text-center'), { marginTop: gap }]}
      />
      <Text
        testID="final-fare"
        textWithoutTranslation={paidFareText(booking)}
        style={[
          theme.style('font-extrabold'),
          isLow ? { fontSize: 32, lineHeight: 38 } : { fontSize: 48, lineHeight: 60, marginTop: gap },
        ]}
      />
      {paymentKey && (
        <Text textKey={paymentKey} type="subhead-4" tone="muted" style={theme.style('text-center')} />
      )}
      <Button
        type="link"
        size="md"
        textKey={detailsTexts.PastRideDetails}
        testID="review_feedback_ride_details"
        onPress={onOpenDetails}
      />
      <FareLines booking={booking} ride={ride} />
      <View style={theme.style('self-stretch pt-1.5')}>
        <RideCheckBanner bookingId={booking.id} />
      </View>
      <View style={theme.style('self-stretch mt-2 p-4 gap-3 rounded-3xl bg-surface border border-line')}>
        <TripRoute bookingId={booking.id} />
        {vehicle && (
          <Image
            aria-hidden
            image={vehicle.uri}
            resizeMode="contain"
            style={theme.style('absolute end-4 bottom-2 w-16 h-9')}
          />
        )}
        <Text
          textWithoutTranslation={facts.filter(Boolean).join(' · ')}
          type="body-4"
          tone="muted"
          style={theme.style('ps-7')}
        />
      </View>
    </View>
  );
}
