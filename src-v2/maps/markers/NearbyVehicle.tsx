/*
 * Draws a car's picture in a flat marker that pops in when it mounts. Later positions and headings
 * reach the marker through its ref, in an effect that runs when one of them changes.
 */
import { useEffect, useRef } from 'react';
import type { NativeMarkerEntry } from '../scene/map-records';
import type { MarkerHandle } from '../scene/pin-handles';
import { AnimatedMarker } from '../surface/AnimatedMarker';
import { PictureView } from './PictureView';
import { PopIn } from './PopIn';
import type { VehicleImageKey } from './vehicle-images';
import { vehiclePictures } from './vehicle-pictures';

const DRIVE_MS = 10000;
const TURN_MS = 700;
const UNKNOWN_HEADING = 90;

/** One of the cars around the rider. It glides to each new position. */
export function NearbyVehicle({ vehicle }: { vehicle: NativeMarkerEntry }) {
  const { latitude, longitude, zIndex, vehicleVariant } = vehicle;
  // Only a negative heading is replaced; 0 is a real one, north.
  const rotation = vehicle.rotation < 0 ? UNKNOWN_HEADING : vehicle.rotation;
  const marker = useRef<MarkerHandle>(null);
  useEffect(
    () => marker.current?.moveMarker({ latitude, longitude }, DRIVE_MS, rotation, TURN_MS, true),
    [latitude, longitude, rotation],
  );
  // The variant has to be an image key already, such as 'sedan'. A backend name such as 'SEDAN'
  // isn't translated here.
  const picture = vehiclePictures[vehicleVariant as VehicleImageKey];
  return (
    <AnimatedMarker
      ref={marker}
      coordinate={{ latitude, longitude }}
      rotation={rotation}
      anchor={picture.anchor}
      zIndex={zIndex}
      flat
    >
      <PopIn isOn>
        <PictureView picture={picture} />
      </PopIn>
    </AnimatedMarker>
  );
}
