import { use, useState } from 'react';
import { Image } from 'react-native';
import type { MapMarker, VehicleAdBadge } from '../scene/map-records';
import { RedrawContext } from '../surface/redraw-context';
import { PictureView } from './PictureView';
import type { Picture } from './picture';
import { getVehicleImageKeyFromVariant } from './vehicle-images';

/** The advertiser's picture for a vehicle's pin: by its variant, else by its kind. */
export function adPictureOf({ iconType, vehicleVariant = '' }: MapMarker, badge?: VehicleAdBadge) {
  if (!badge || (iconType !== 'vehicle' && iconType !== 'nearBy')) return undefined;
  const key = [vehicleVariant, getVehicleImageKeyFromVariant(vehicleVariant)].find(
    name => badge.vehicle_images?.[name],
  );
  return key === undefined
    ? undefined
    : { uri: badge.vehicle_images?.[key], size: badge.vehicle_image_sizes?.[key] };
}

interface PinPictureProps {
  picture: Picture;
  scale?: number;
  ad?: ReturnType<typeof adPictureOf>;
}

/** A pin's drawing, or the advertiser's picture in its place as long as that hasn't failed to load. */
export function PinPicture({ picture, scale, ad }: PinPictureProps) {
  const [failed, setFailed] = useState<string>();
  const redraw = use(RedrawContext);
  if (!ad || ad.uri === failed) return <PictureView picture={picture} scale={scale} />;
  const { width, height } = ad.size ?? picture;
  return (
    <Image
      testID="vehicle-ad-picture"
      source={{ uri: ad.uri }}
      resizeMode="contain"
      style={{ width, height }}
      onLoad={redraw}
      onError={() => setFailed(ad.uri)}
    />
  );
}
