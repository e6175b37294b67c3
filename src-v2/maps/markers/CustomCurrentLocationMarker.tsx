/*
 * Marks the rider's current location from the session with a pin in the configured colour. The
 * marker is keyed by its coordinates, so a new position mounts a new marker instead of updating
 * the old one.
 */
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Z_INDEX_DEFAULT_MARKER } from '@/config/shared-constants';
import { AnimatedMarker } from '../surface/AnimatedMarker';
import { locationPin } from './location-pin';
import { PictureView } from './PictureView';

/** The pin that shows where the rider is on screens that ask for it. */
export function CustomCurrentLocationMarker() {
  const place = useAppSelector(({ session }) => session.currentLocation);
  const color = useAppSelector(state => selectAppConfig(state).uiConfig.currentLocationMarkerColor);
  // Nothing is drawn without a place, and a latitude or longitude of 0 also counts as none.
  if (!place?.lat || !place.lng) return null;
  const picture = locationPin(color);
  return (
    <AnimatedMarker
      key={`${place.lat},${place.lng}`}
      coordinate={{ latitude: place.lat, longitude: place.lng }}
      anchor={picture.anchor}
      zIndex={Z_INDEX_DEFAULT_MARKER + 1}
    >
      <PictureView picture={picture} />
    </AnimatedMarker>
  );
}
