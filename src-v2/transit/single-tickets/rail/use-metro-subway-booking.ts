/*
 * Keeps the state of a booking between two stations and gives the view everything it draws, along
 * with one dispatcher, `mpDispatch`, for what the rider does. Stations come from the public
 * transport data, with platforms replaced by their stations, and are narrowed to one vehicle type.
 * Until a source is chosen, the station nearest to the rider stands in for it. A confirmed
 * selection, a repeated ride and a newly picked destination all end in `proceed`, which opens
 * either the journey details or the field that still lacks a usable station.
 */
import { useState } from 'react';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { goToJourneyDetails } from '@/app/routes/go-to-journey-details';
import { goBack } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { getCachedRecentBookings } from '../../booking/recents/recent-bookings';
import { returnToSearch } from '../../journey/leave-journey';
import { isOfVehicleType } from '../../network/nearby-stations';
import { stationsInPlaceOfPlatforms } from '../../network/platforms';
import { findNearestStation } from '../../network/route-stops';
import { usePublicTransportData } from '../../network/use-public-transport-data';
import { stationToLocation } from '../../search/stop-locations';
import { frequentSection } from '../picker/frequent-destinations';
import type { StopField } from '../picker/StopPair';
import { ridesBetweenStations } from './repeat-rides';
import { stationGroups } from './station-groups';

const CATEGORY = 'MetroSubwayBookingFlow';

/**
 * Payloads are optional, so the cases that read one must cope without it: both updates log a
 * warning and change nothing, and a repeated ticket stops after its event.
 */
export type RailAction =
  | { type: 'SWAP_STATIONS' | 'TOGGLE_ROUTE' | 'GO_BACK' | 'GO_BACK_TO_SEARCH' | 'CONFIRM_SELECTION' }
  | { type: 'SINGLE_MODE_REPEAT_TICKET'; payload?: { sourceStopCode: string; destStopCode: string } }
  | { type: 'UPDATE_SOURCE'; payload?: { station: TransportStation } }
  | { type: 'UPDATE_DESTINATION'; payload?: { station: TransportStation; sectionKey: string } };

/** A ride by metro or train between two stations. */
export function useMetroSubwayBooking(params: ScreenProps<'metroSubwayBooking'>) {
  const { vehicleType } = params;
  const { data, error, retry } = usePublicTransportData();
  const coords = useAppSelector(selectCurrentLocationCoords)?.coords;
  // `sort` works in place, but on the new array that `filter` returns, so the loaded data keeps
  // its own order. Until data arrives the list is empty.
  const stations = stationsInPlaceOfPlatforms(data?.stations ?? [])
    .filter(station => isOfVehicleType(station, vehicleType))
    .sort((a, b) => a.name.localeCompare(b.name));
  // Matched against the stations as loaded, not against the merged and filtered list above.
  const recents = ridesBetweenStations(getCachedRecentBookings(vehicleType), data?.stations ?? []);

  // Undefined until the rider chooses a station; null after a swap that put an empty destination here.
  const [chosenSource, setSource] = useState<TransportStation | null | undefined>(params.station);
  const [destination, setDestination] = useState<TransportStation>();
  // Reaches only `stationGroups` and the view. Toggling it leaves source and destination where
  // they are, unlike a swap.
  const [isTurned, setIsTurned] = useState(false);
  const [selectedSectionKey, setSelectedSectionKey] = useState<string>();
  // React reads this starting value on the first render only, so a later change of the parameter
  // opens nothing.
  const [opened, setOpened] = useState<StopField | undefined>(
    params.triggerEditDestination ? 'DESTINATION' : undefined,
  );
  const nearest = coords && findNearestStation(stations, { lat: coords.latitude, lon: coords.longitude });
  // Undefined falls back to the nearest station, while null stays empty. Swapping source A with an
  // empty destination thus gives no source and destination A. Without the null, the nearest
  // station would come straight back as the source.
  const source = chosenSource === undefined ? nearest : (chosenSource ?? undefined);

  // Checks the source first, so with both ends missing the rider is asked for the source. A
  // destination with the same code as the source counts as missing: A to A opens the destination
  // field.
  function proceed(from: TransportStation | undefined, to: TransportStation | undefined) {
    if (!from) return setOpened('SOURCE');
    if (!to || to.code === from.code) return setOpened('DESTINATION');
    goToJourneyDetails({
      originStop: from,
      destinationStop: to,
      vehicleType,
      isSingleModeMetro: true,
      returnsToOpener: true,
    });
  }

  function mpDispatch(action: RailAction) {
    switch (action.type) {
      case 'SWAP_STATIONS':
        logEvent('VR_METRO_SUBWAY_BOOKING_SWAP_STATIONS', { vehicleType });
        // Both setters use the values of the current render, so neither sees the other's change. A
        // source that was only the nearest station becomes a chosen destination here.
        setSource(destination ?? null);
        return setDestination(source);
      case 'TOGGLE_ROUTE':
        return setIsTurned(!isTurned);
      case 'GO_BACK':
        gotoStage(BottomSheetStage.Home, CATEGORY);
        return goBack();
      case 'GO_BACK_TO_SEARCH':
        return returnToSearch({
          source: source ? stationToLocation(source) : null,
          destination: destination ? stationToLocation(destination) : null,
        });
      case 'CONFIRM_SELECTION':
        return proceed(source, destination);
      case 'SINGLE_MODE_REPEAT_TICKET': {
        logEvent('VR_METRO_SUBWAY_BOOKING_REPEAT_TICKET', { vehicleType });
        const codes = action.payload;
        // Searches the narrowed list. A code that isn't in it gives undefined, and `proceed` then
        // opens that field instead of the journey. The chosen source and destination aren't
        // touched.
        const find = (code: string) => stations.find(station => station.code === code);
        return codes && proceed(find(codes.sourceStopCode), find(codes.destStopCode));
      }
      case 'UPDATE_SOURCE': {
        const station = action.payload?.station;
        logEvent('VR_METRO_SUBWAY_BOOKING_SRC_SELECT', {
          vehicleType,
          stationCode: station?.code,
          stationName: station?.name,
        });
        if (!station) return logger.logWarn('Payload is null for UPDATE_SOURCE', CATEGORY);
        return setSource(station);
      }
      case 'UPDATE_DESTINATION': {
        const { station, sectionKey } = action.payload ?? {};
        logEvent('VR_METRO_SUBWAY_BOOKING_UPDATE_DEST', { vehicleType, stationCode: station?.code });
        if (!station) return logger.logWarn('Payload is null for UPDATE_DESTINATION', CATEGORY);
        setDestination(station);
        setSelectedSectionKey(sectionKey);
        // `station` is passed on directly because `destination` still holds the old value in this
        // render. After a change from B to C, reading the state here would open the trip to B.
        return proceed(source, station);
      }
    }
  }

  // The returned `recents` start at the current source, whereas `frequentSection` gets the rides
  // from every station. An error is reported only while there is no data, so stations that have
  // loaded stay usable when a later request fails.
  return {
    vehicleType,
    stations,
    source,
    destination,
    recents: recents.filter(ride => ride.fromStopCode === source?.code),
    isTurned,
    selectedSectionKey,
    mpDispatch,
    sections: [
      ...(source ? frequentSection(recents, source, stations) : []),
      ...stationGroups(stations, source, isTurned),
    ],
    opened,
    setOpened,
    loading: { isLoading: !data && !error, error: !data && error, retry },
  };
}
