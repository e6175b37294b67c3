/*
 * Keeps the rider's choice of a route direction and two stops for a premium bus, and leads on to
 * the seats or to the tracking of the bus. State holds just codes; the stops themselves are worked
 * out anew in each render, from route to source to the stops ahead to destination. A code that no
 * longer fits is therefore ignored rather than repaired. Turning the route round swaps the route
 * code and clears both choices.
 */
import { useState } from 'react';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { getCachedRecentBookings } from '../../booking/recents/recent-bookings';
import type { StationSection } from '../../bus-boarding/station-sections';
import { findNearestStation } from '../../network/route-stops';
import type { PremiumRouteStop } from '../booking-stack-screens';
import { frequentSection } from '../picker/frequent-destinations';
import type { StopField } from '../picker/StopPair';
import { useRouteStations } from '../picker/use-route-stations';

type Params = ScreenProps<'premiumBusSourceDestPicker'>;

const stationOf = ({ stopCode, stopName, lat, lon }: PremiumRouteStop): TransportStation => ({
  code: stopCode,
  name: stopName,
  lat: lat ?? 0,
  lon: lon ?? 0,
  vehicleType: 'BUS',
});

/** The pair of stops for which a seat is booked. */
export function usePremiumStops(params: Params) {
  const { busData, selectedRouteCode, userSourceStop, vehicleNumber, preloadedRouteStops } = params;
  // The parameters count for the first render alone; afterwards turnRound sets the code. An empty
  // selected code falls through to that of the bus.
  const [routeCode, setRouteCode] = useState(selectedRouteCode || busData?.code || '');
  const { flowConfig } = useAppSelector(selectAppConfig);
  const city = useRouteStations(routeCode);
  const coords = useAppSelector(selectCurrentLocationCoords)?.coords;
  const rider = coords && { lat: coords.latitude, lon: coords.longitude };
  const isOwnRoute = routeCode === busData?.code;
  // The stops passed in belong to the bus's own route, so after a turn the city's data takes over.
  // They are copied before sorting because sort would reorder the caller's array.
  const stops =
    isOwnRoute && preloadedRouteStops?.length
      ? [...preloadedRouteStops].sort((a, b) => a.sequenceNum - b.sequenceNum).map(stationOf)
      : city.stations;

  const [sourceCode, setSourceCode] = useState(userSourceStop?.stopCode);
  const [destinationCode, setDestinationCode] = useState<string>();
  const [requestedField, onRequestPickerFocus] = useState<StopField>();

  // Nobody can board at the last stop, as nothing lies ahead of it.
  const boardable = stops.slice(0, -1);
  // Without a stored code that is on this route, the source follows the rider's position from
  // render to render.
  const source = boardable.find(({ code }) => code === sourceCode) ?? findNearestStation(boardable, rider);
  // With the source S2 at index 1, the slice starts at 2 and leaves S3 and S4. Without a source,
  // findIndex gives -1, the slice starts at 0 and the whole route is offered.
  const ahead = stops.slice(stops.findIndex(({ code }) => code === source?.code) + 1);
  // Looking only ahead keeps the destination after the source. If S3 is the destination and the
  // rider then boards at S3, no destination is left and the confirm button goes away.
  const destination = ahead.find(({ code }) => code === destinationCode);
  const destinationSections: StationSection[] = [
    ...frequentSection(getCachedRecentBookings('BUS'), source, ahead),
    { title: '', type: 'Towards', stations: ahead, routeCode },
  ];

  function confirm() {
    if (!source || !destination) return;
    // Clears the request for a field, which the tracking screen can make again through the setter
    // it is given below.
    onRequestPickerFocus(undefined);
    const isSpotBooking =
      flowConfig.premiumBusSpotBookingWindowSecs > 0 &&
      !!vehicleNumber &&
      !!busData?.tripId &&
      isOwnRoute &&
      // A shuttle's seats have no numbers to choose from.
      busData.serviceType !== 'SHUTTLE';
    // The return keeps the tracking screen from opening on top of the seats.
    if (isSpotBooking && busData?.tripId)
      return navigate('SeatSelectionScreen', {
        tripId: busData.tripId,
        routeId: routeCode,
        routeShortName: busData.shortName,
        fromStopCode: source.code,
        toStopCode: destination.code,
        vehicleNumber,
        serviceTier: busData.serviceType,
      });
    navigate('busTracking', {
      routeCode,
      vehicleType: 'BUS',
      fromJourneyInfoScreen: false,
      fromScreenType: 'premiumBusSourceDestPicker',
      sourceStop: source,
      destinationStop: destination,
      onRequestPickerFocus,
      searchType: 'route',
      isNearbyBus: false,
      vehicleNumber,
      trackingMode: 'PreBooking',
    });
  }

  function turnRound() {
    const reverse = city.route?.reverseRoute;
    if (!reverse) return;
    // The destination is cleared along with the route, since a code that both directions share
    // would otherwise bring back the old choice.
    setRouteCode(reverse);
    setDestinationCode(undefined);
    // In the opposite direction, the rider boards at the stop nearest to them until they choose another.
    setSourceCode(undefined);
  }

  // Loading and errors of the city's data are reported only while there are no stops, so stops
  // passed in stay usable even if that data fails.
  return {
    source,
    destination,
    boardable,
    destinationSections,
    requestedField,
    confirm,
    turnRound,
    route: city.route ?? busData,
    stops,
    canTurn: !!city.route?.reverseRoute,
    loading: {
      isLoading: stops.length === 0 && city.isLoading,
      error: stops.length === 0 && city.error,
      retry: city.retry,
    },
    openField: onRequestPickerFocus,
    chooseSource: ({ code }: TransportStation) => setSourceCode(code),
    chooseDestination({ code }: TransportStation) {
      setDestinationCode(code);
      // From here on, the stop nearest to the rider may be another one: the bus drives on.
      setSourceCode(source?.code);
    },
  };
}
