import { goBack, navigate } from '@/app/routes/navigate';
import { getGoogleMapsURL } from '@/config/shared-constants';
import { formatPhone } from '@/i18n/formats/format-phone';
import { openOutside } from '@/platform/links/incoming-links';
import { dialer } from '@/platform/telephony/dialer';
import { openHelpHome } from '@/support/open-help';
import type { ShuttleBooking } from './shuttle-booking';

const ignored = () => {};

interface Stop {
  name: string;
  latitude?: number;
  longitude?: number;
}

/** The way to a stop in the device's maps; nothing for a stop without a name or a place. */
export function directionsTo({ name, latitude, longitude }: Stop) {
  const isPlaced = latitude !== undefined && longitude !== undefined;
  if (!isPlaced && !name) return undefined;
  const address = getGoogleMapsURL({ lat: latitude, lng: longitude, address: name });
  return () => void openOutside(address).catch(ignored);
}

/** What a ticket's buttons do. Without a number or a stop to go to there is no action. */
export function useShuttleTicketActions(booking: ShuttleBooking) {
  const number = formatPhone(booking.driverMobileNumber);
  const { pickupName, pickupLatitude, pickupLongitude } = booking;
  const { destinationName, dropLatitude, dropLongitude } = booking;
  return {
    onBack: goBack,
    onHistory: () => navigate('ticketHistory'),
    onSupport: openHelpHome,
    onCallDriver: number ? () => void dialer.open(number).catch(ignored) : undefined,
    onPickupDirection: directionsTo({
      name: pickupName,
      latitude: pickupLatitude,
      longitude: pickupLongitude,
    }),
    onDropDirection: directionsTo({
      name: destinationName,
      latitude: dropLatitude,
      longitude: dropLongitude,
    }),
  };
}
