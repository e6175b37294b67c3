/*
 * Joins a map, a pin and the confirm panel into a screen that hands one place back to its opener.
 * The outer component supplies the map provider and the inner one does the work, because useMapPin
 * and MapPanel read the map from context and must sit below that provider.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { HardwareBackpressHandler } from '@/app/back-press/HardwareBackpressHandler';
import { goBack } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import type { LocationObject } from '@/app/session/places';
import { tailwind } from '@/design/styling/utility-classes';
import { MapProvider } from '@/maps/MapProvider';
import { LocateOnMap } from './LocateOnMap';
import { MapPanel } from './MapPanel';
import { useMapPin } from './use-map-pin';

type Props = ScreenProps<'locateOnMap'>;

function PickLocFromMapView({ lat, lng, title, ctaText, locationType, onLocationConfirm }: Props) {
  // Any type other than 'source' is treated as a destination. Renaming lng to lon matters:
  // useMapPin takes a target with lon for a bare point and looks up its address.
  const pin = useMapPin(locationType === 'source' ? 'source' : 'destination', { lat, lon: lng });
  // A ref changes at once, without waiting for a render, so a second quick tap already sees it.
  const isConfirmed = useRef(false);
  const confirm = (place: LocationObject) => {
    if (isConfirmed.current) return;
    isConfirmed.current = true;
    // The opener gets the place before the screen closes, and the guard above keeps both steps
    // from running twice.
    onLocationConfirm(place);
    goBack();
  };
  // Recentering uses the pin's goTo, which moves the camera and also looks up the address at the
  // rider's position.
  return (
    <MapPanel onBack={goBack} onRecenter={pin.goTo}>
      <LocateOnMap
        pin={pin}
        title={title}
        confirmText={ctaText}
        confirmId="map_location_confirm"
        onConfirmPress={confirm}
      />
    </MapPanel>
  );
}

/**
 * Lets the rider pick one point for the screen that opened this one. Its map has an id of its own, since a
 * ride's map may lie below it.
 */
export const PickLocFromMap = (props: Props) => (
  <HardwareBackpressHandler>
    <View style={tailwind.style('flex-1 overflow-hidden')}>
      <MapProvider mapId="PickerMap" initialCoordinate={{ latitude: props.lat, longitude: props.lng }}>
        <PickLocFromMapView {...props} />
      </MapProvider>
    </View>
  </HardwareBackpressHandler>
);
