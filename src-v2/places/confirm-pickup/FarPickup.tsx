/*
 * Compares the rider's live position with the place under the pin and renders a notice only when
 * the straight distance exceeds the walking limit. It returns null in every other case, so the
 * parent can mount it without checking distances itself. Pressing the link hands the very position
 * that was measured to the parent, which moves the pin there.
 */
import { View } from 'react-native';
import type { LatLong, LocationObject } from '@/app/session/places';
import { selectCurrentLocation, selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { formatDistance } from '@/i18n/formats/distance';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';
import { LONGEST_WALK_METRES } from './use-pickup-surroundings';

const texts = defineTexts({
  PickupIsFarFromYou: 'This is {0} from you.',
  PickMeUpWhereIAm: 'Pick me up where I am',
});

interface FarPickupProps {
  /** The place under the pin. */
  place: LocationObject;
  /**
   * Gets the rider's position as of the last render, not the place under the pin.
   */
  onPickUpHere(here: LatLong): void;
}

/** Tells how far the rider is from the pickup, once that is too far for the map's line to show it. */
export function FarPickup({ place, onPickUpHere }: FarPickupProps) {
  const theme = useTheme();
  const coords = useAppSelector(selectCurrentLocationCoords)?.coords;
  // Undefined outside a zone. It has to be checked before the ids are compared, or a rider and a
  // place that both lack a zone would count as sharing one.
  const zoneOfRider = useAppSelector(selectCurrentLocation)?.specialLocation;
  // Compared with undefined because a coordinate of 0 is valid and a truthiness check would drop
  // it.
  if (!coords || place.lat === undefined || place.lng === undefined) return null;
  // Within a zone the rider walks to a gate, wherever they are.
  if (zoneOfRider && zoneOfRider.id === place.specialLocation?.id) return null;
  const here = fromLatLng(coords);
  const metres = distanceMetres(here, { lat: place.lat, lon: place.lng });
  // A distance of exactly the limit still counts as walkable. The limit is shared with the pickup
  // surroundings, so changing it there moves this threshold too.
  if (metres <= LONGEST_WALK_METRES) return null;
  return (
    <View accessibilityLiveRegion="polite" style={theme.style('flex-row items-center gap-2')}>
      <LineIcon name="alert" size={16} color={theme.muted} />
      <View style={theme.style('flex-1 flex-row flex-wrap gap-x-1.5')}>
        <Text
          testID="pickup-distance"
          textKey={texts.PickupIsFarFromYou}
          args={[formatDistance(metres)]}
          type="body"
        />
        <Pressable
          testID="pickup-where-i-am"
          eventName="pickup-where-i-am"
          accessibilityRole="button"
          hitSlop={12}
          onPress={() => onPickUpHere(here)}
        >
          <Text textKey={texts.PickMeUpWhereIAm} type="body-1" tone="accentText" />
        </Pressable>
      </View>
    </View>
  );
}
