/*
 * Shows a booking's route with its fare, and its vehicle, in one sheet. Both looks render the same
 * TripDetailsModal and differ only in the card classes they pass. The sheet changes nothing
 * itself: its buttons open the rate card or the tier sheet, or call the onClose it was given, and
 * the booking is read from the store through hooks.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { Image } from '@/design/pictures/Image';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { fareOf, usePaymentText } from '../../fares/payment-text';
import { useCanChange } from '../../shared/changes/change-rules';
import { createRideSlot } from '../../shared/create-ride-slot';
import { detailsTexts as texts } from '../../shared/details/details-texts';
import { Seats } from '../../shared/details/Seats';
import { TripRoute } from '../../shared/details/TripRoute';
import { openRideSheet } from '../../shared/open-sheet';

interface TripDetailsProps {
  bookingId: string;
  onClose(): void;
}

/**
 * cardLook goes to the route's wrapper and to the vehicle's row, so the two cards always match.
 */
function TripDetailsModal({ bookingId, onClose, cardLook }: TripDetailsProps & { cardLook: string }) {
  const theme = useTheme();
  const { booking, ride } = useRide(bookingId);
  const paymentKey = usePaymentText(booking);
  const { enableChangeServiceTierInTripDetails } = useAppSelector(selectNewFeatureFlags);
  // The hook stands before the flag on purpose: the other way round, && would skip it while the
  // flag is off, and React needs the same hooks in each render.
  const canChangeTier = useCanChange(bookingId, 'tier') && enableChangeServiceTierInTripDetails;
  if (!booking) return null;
  // 'SEDAN' stands in when the booking names no tier, so there is a picture to show. It is used
  // for the picture only; the name beside it comes from the ride's assigned tier, or else from the
  // booking.
  const {
    vehicleServiceTierType: tier = 'SEDAN',
    vehicleServiceTierSeatingCapacity: seats,
    cardInfo,
  } = booking;
  // Closing by the sheet itself and by the button at its foot run the same onClose.
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame testID="trip-details" titleKey={texts.TripDetailsTitle}>
        <TripRoute
          bookingId={bookingId}
          wrapperStyles={theme.style('p-4', cardLook)}
          showFareDetails
          compactFareHeader
          {...fareOf(booking, ride)}
          paymentKey={paymentKey}
          defaultPaymentMethodVal={cardInfo}
          onRateCardPress={() => openRideSheet('rateCard')}
        />
        <View style={theme.style('flex-row items-center gap-3 p-4', cardLook)}>
          <Image image={tier} resizeMode="contain" style={{ width: 65, height: 46 }} />
          <View style={theme.style('flex-1')}>
            <Text
              testID="booked-tier"
              textWithoutTranslation={ride?.assignedServiceTierName ?? booking.serviceTierName}
              type="subhead-3"
            />
            <Seats count={seats} />
          </View>
          {canChangeTier && (
            <Button
              type="secondary"
              size="md"
              textKey={texts.ChangeBookedVehicle}
              testID="trip_details_change_tier"
              onPress={() => openRideSheet('tier')}
            />
          )}
        </View>
        <Button textKey="Close" testID="trip_details_close" onPress={onClose} />
      </SheetFrame>
    </ShownSheet>
  );
}

/**
 * The classic look marks its cards with a border.
 */
const ClassicTripDetailsSheet = (props: TripDetailsProps) => (
  <TripDetailsModal {...props} cardLook="rounded-2xl border border-line" />
);
/**
 * The modern look has no border and sets its cards off by their background and rounder corners.
 */
const ModernTripDetailsSheet = (props: TripDetailsProps) => (
  <TripDetailsModal {...props} cardLook="rounded-3xl bg-page" />
);

/** The places, the vehicle and the fare of a booking, and the ways to change them. */
export const TripDetailsSheetSlot = createRideSlot('tripDetailsSheet', {
  classic: ClassicTripDetailsSheet,
  modern: ModernTripDetailsSheet,
});
