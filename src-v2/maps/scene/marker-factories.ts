import type { MapMarker } from './map-records';
import type { MarkerInput } from './marker-operations';

type Placed = Pick<MapMarker, 'id' | 'coordinate'> & Partial<Pick<MapMarker, 'zIndex' | 'anchor'>>;

interface IconPin extends Placed {
  pinIconType: string;
  scale?: number;
  showEditIcon?: boolean;
  onPress?(): void;
}

/** A pin that shows one of the map's pictures. */
export const pinMarker = ({ pinIconType, scale, onPress, ...pin }: IconPin): MarkerInput => ({
  ...pin,
  iconType: pinIconType,
  markerScale: scale,
  onClick: onPress,
});

/** A pin that shows a view. */
export const viewMarker = ({
  onPress,
  ...pin
}: Placed & Pick<MapMarker, 'children'> & { onPress?(): void }): MarkerInput => ({
  ...pin,
  iconType: 'callout_primary',
  displayCalloutOnPress: onPress,
});
