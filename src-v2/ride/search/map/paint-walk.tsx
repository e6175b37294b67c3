import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { formatDistanceWithUnit } from '@/i18n/formats/distance';
import { midpoint, toLatLng } from '@/maps/geometry/spherical-geometry';
import type { MapHandle } from '@/maps/scene/map-handle';
import type { MarkerInput } from '@/maps/scene/marker-operations';
import { TOGGLE_INK, WALK_ACCENT } from '../walk/walk-look';
import type { WalkEnd, WalkScene } from '../walk/walk-scene';

const WALK_GROUP = 'walk';
const SKIPPED_COLOR = '#8A94A6';
const ring = { width: 14, height: 14, borderRadius: 7, borderWidth: 3, backgroundColor: '#FFFFFF' };
const chip = { paddingHorizontal: 8, paddingVertical: 2, borderRadius: 12, backgroundColor: TOGGLE_INK };

function marksOf({ side, origin, corner, distanceMeters }: WalkEnd, isApplied: boolean): MarkerInput[] {
  const distance = formatDistanceWithUnit(distanceMeters, 'Meter');
  return [
    {
      id: `walkRing:${side}`,
      coordinate: toLatLng(isApplied ? origin : corner),
      iconType: 'callout_primary',
      zIndex: 97,
      children: <View style={[ring, { borderColor: WALK_ACCENT }]} />,
    },
    {
      // The map doesn't compare what pins hold, so another text makes another pin.
      id: `walkChip:${side}:${distance}`,
      coordinate: toLatLng(midpoint(origin, corner)),
      iconType: 'callout_primary',
      zIndex: 100,
      children: (
        <View style={chip}>
          <Text
            textWithoutTranslation={distance}
            type="body-6"
            numberOfLines={1}
            style={{ color: '#FFFFFF' }}
          />
        </View>
      ),
    },
  ];
}

/** Makes the map show exactly these walks. From far away they are too short for their rings and distances. */
export function paintWalk(map: MapHandle, { mode, ends }: Omit<WalkScene, 'route'>, isFarAway = false) {
  for (const side of ['pickup', 'drop']) {
    const end = ends.find(other => other.side === side);
    const [leg, skipped] = [`walkLeg:${side}`, `walkSkipped:${side}`];
    if (end && end.skipped.length > 1) {
      map.addPolyline({ id: skipped, coordinates: end.skipped.map(toLatLng), strokeColor: SKIPPED_COLOR });
    } else map.hidePolyline(skipped);
    if (end) {
      const coordinates = [end.origin, end.corner].map(toLatLng);
      map.addPolyline({
        id: leg,
        coordinates,
        strokeColor: WALK_ACCENT,
        strokeWidth: 3.5,
        lineDashPattern: [1, 8],
      });
    } else map.hidePolyline(leg);
  }
  map.syncMarkers(WALK_GROUP, isFarAway ? [] : ends.flatMap(end => marksOf(end, mode === 'applied')));
}

export const clearWalk = (map: MapHandle) => paintWalk(map, { mode: 'idle', ends: [] });
