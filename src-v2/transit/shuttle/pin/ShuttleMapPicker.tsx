/*
 * Lets the rider pick the active end of a shuttle ride on a map: the place under the pin is
 * matched with a stop, shown with the walk to it, and taken on confirmation. ShuttleMapPicker
 * finds a starting point and opens the map there. PickerView sits inside MapProvider, because the
 * layers it renders reach the map through context. It calls the picker hook once and hands the
 * result to the markers, the walking line and the card, so that they agree on one pin and one
 * stop.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { HardwareBackpressHandler } from '@/app/back-press/HardwareBackpressHandler';
import { goBack, replace } from '@/app/routes/navigate';
import type { LocationObject } from '@/app/session/places';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import { formatDistance } from '@/i18n/formats/distance';
import { useTranslate } from '@/i18n/translate';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';
import { MapProvider } from '@/maps/MapProvider';
import { selectCurrentRegion } from '@/maps/map-slice';
import { LocateOnMap } from '@/places/pin/LocateOnMap';
import { MapPanel } from '@/places/pin/MapPanel';
import { useMapPin } from '@/places/pin/use-map-pin';
import { planningTexts } from '../../journey/planning-texts';
import { ModeIcon } from '../../modes/ModeIcon';
import { currentLocationAsSource, stopToLocation } from '../../search/stop-locations';
import { commitShuttleSelection } from '../search/commit-selection';
import { selectShuttleActiveField, selectShuttleBooking, shuttleActions } from '../shuttle-slice';
import { shuttleTexts as texts } from '../shuttle-texts';
import { resolveStopForLocation } from '../stops/shuttle-stops';
import { useShuttleStops } from '../stops/use-shuttle-stops';
import { ShuttleStopsMapLayer, WalkToStop } from './ShuttleStopsMapLayer';

/**
 * Names the map for MapProvider as well as for the region selector; the two must match for the
 * centre of the markers to follow this map.
 */
const MAP_ID = 'ShuttleMapPickerMap';

/** Where the rider is, or else the start that they have chosen. */
function useStart(): LocationObject | undefined {
  const { source } = useAppSelector(selectShuttleBooking);
  const { latitude, longitude } = useAppSelector(selectCurrentLocationCoords)?.coords ?? {};
  // A latitude or longitude of exactly 0 counts as unknown, here and in the check below. If
  // neither place passes, the map opens without an initial coordinate.
  const here = latitude && longitude ? currentLocationAsSource(latitude, longitude) : undefined;
  return [here, source].find(place => place?.lat && place.lng);
}

function useShuttleMapPicker(start: LocationObject | undefined) {
  const field = useAppSelector(selectShuttleActiveField);
  const radius = useAppSelector(state => selectAppConfig(state).flowConfig.shuttleStopPlotRadiusMeters);
  // While the region has no latitude, the centre for the markers falls back to the starting point.
  const { region } = useAppSelector(state => selectCurrentRegion(state, MAP_ID));
  const { mapStops } = useShuttleStops();
  // Places say lng where map points say lon. The zeros only satisfy the types, since useStart lets
  // through no place without both coordinates.
  const mapInitialCoords = start && { lat: start.lat ?? 0, lon: start.lng ?? 0 };
  // A bare point, so that the address under the pin is looked up.
  const pin = useMapPin(field, mapInitialCoords);
  // A ref and not state, because a second press can come before the next render. It isn't reset,
  // so one mounted picker commits at most once.
  const isConfirmed = useRef(false);
  const { place: mapPickerAddress } = pin;
  // Uses the same function, stops and radius as commitShuttleSelection. If they differed, the card
  // could name another stop than the one that the booking gets.
  const stop = mapPickerAddress && resolveStopForLocation(mapPickerAddress, mapStops, radius);

  return {
    field,
    mapStops,
    pin,
    mapPickerAddress,
    stop,
    mapPickerCenter: region.latitude ? fromLatLng(region) : mapInitialCoords,
    walkLine:
      mapPickerAddress && stop
        ? [{ lat: mapPickerAddress.lat ?? 0, lon: mapPickerAddress.lng ?? 0 }, stop]
        : undefined,
    // Hands the stop to the pin instead of committing it, so a tapped marker still needs the
    // confirm button.
    onMapStopTap: (tapped: TransportStation) => pin.goTo(stopToLocation(tapped)),
    confirmMapSelection(chosen: LocationObject) {
      if (isConfirmed.current) return;
      isConfirmed.current = true;
      // The picker closes whatever the outcome. A destination replaces it with the trip selection,
      // so that going back from there doesn't lead to the map again. A start just goes back, and
      // so does a destination without a start, after a toast and with the start made the active
      // field.
      const outcome = commitShuttleSelection(field, chosen, mapStops);
      if (outcome === 'invalid') {
        showToast(texts.ShuttleStartFirst);
        dispatch(shuttleActions.setShuttleActiveField('source'));
      } else if (outcome === 'destination') return replace('shuttleTripSelection');
      goBack();
    },
  };
}

/** The place under the pin with the stop that serves it, and the button that takes it. */
function ShuttleMapPickerCard({ picker }: { picker: ReturnType<typeof useShuttleMapPicker> }) {
  const theme = useTheme();
  const t = useTranslate();
  const { mapPickerAddress, stop, walkLine } = picker;
  const [from, to] = walkLine ?? [];
  // Measured from point to point, not along streets. The 0 without a line is not shown: a line
  // exists whenever there is a stop, and without a stop the other text is used.
  const metres = from && to ? Math.round(distanceMetres(from, to)) : 0;
  const walk = stop
    ? t(texts.ShuttleWalkToStop, [stop.name, formatDistance(metres, 'Meter')])
    : t(texts.ShuttleNoStopNear);
  return (
    <>
      <LocateOnMap
        pin={picker.pin}
        title={t(texts.Locateonmap)}
        confirmText={t(planningTexts.Confirm)}
        confirmId="shuttle-map-confirm"
        confirmIcon={<ModeIcon type="bus" size={18} color={theme.onPrimary} />}
        onConfirmPress={picker.confirmMapSelection}
      />
      <Text
        testID="shuttle-map-stop"
        // Its line stays free while the address is looked up.
        textWithoutTranslation={mapPickerAddress ? walk : ' '}
        type="body-4"
        tone={stop ? 'muted' : 'danger'}
        numberOfLines={1}
        style={tailwind.style('text-center')}
      />
    </>
  );
}

function PickerView({ start }: { start?: LocationObject }) {
  const picker = useShuttleMapPicker(start);
  return (
    <>
      <ShuttleStopsMapLayer
        stops={picker.mapStops}
        center={picker.mapPickerCenter}
        onStopTap={picker.onMapStopTap}
      />
      <WalkToStop walkLine={picker.walkLine} />
      <MapPanel onBack={goBack} onRecenter={picker.pin.goTo}>
        <ShuttleMapPickerCard picker={picker} />
      </MapPanel>
    </>
  );
}

/** Lets the rider choose an end of the ride by moving the map under a pin. */
export function ShuttleMapPicker() {
  const start = useStart();
  return (
    <HardwareBackpressHandler>
      <View style={tailwind.style('flex-1 overflow-hidden')}>
        <MapProvider
          mapId={MAP_ID}
          initialCoordinate={start && { latitude: start.lat ?? 0, longitude: start.lng ?? 0 }}
        >
          <PickerView start={start} />
        </MapProvider>
      </View>
    </HardwareBackpressHandler>
  );
}
