/*
 * Puts a pill on the map that hands the trip to Google Maps as driving directions, as long as the
 * ride is INPROGRESS and the city's flag is on.
 */
import { logEvent } from '@/app/analytics/log-event';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { selectFeatureFlags } from '@/config/selectors';
import { openGoogleMapsNavigation } from '@/links/sharing/google-maps';
import { MapPill } from './MapPill';

/** Shows a rider on board their way in Google Maps, in cities that offer it. */
export function OpenMapsPill({ bookingId }: { bookingId: string }) {
  const { ride, headsFor } = useRide(bookingId);
  const { googleNavigation } = useAppSelector(selectFeatureFlags).rideToolCenter.duringRide;
  if (ride?.status !== 'INPROGRESS' || !googleNavigation) return null;
  const openMaps = () => {
    logEvent('VR_USER_RIDE_TRACK_GMAPS');
    // The last entry of headsFor is where the directions lead; for an empty list, at(-1) passes
    // undefined.
    openGoogleMapsNavigation(headsFor.at(-1), undefined, 'driving');
  };
  return <MapPill testID="ride_confirmed_open_maps" icon="map" textKey="Maps" onPress={openMaps} />;
}
