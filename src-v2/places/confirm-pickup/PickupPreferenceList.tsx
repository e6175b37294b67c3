/*
 * Shows the pickup under the pin and the rider's usual pickup as two cards of a radio group.
 * Nothing here stores a choice: a press hands a point to the parent, and the selected card changes
 * once `place` comes back with other coordinates. The last place away from the usual pickup is
 * kept in state, so the rider can return to it.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { RiderPreference } from '@/app/rider/rider-record';
import { type LatLong, type LocationObject, latLongOf } from '@/app/session/places';
import { LineIcon } from '@/design/icons/LineIcon';
import { CardDefault } from '@/design/selection/CardDefault';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';

const texts = defineTexts({ YourUsualPickup: 'Your usual pickup', WhereThePinWas: 'Where the pin was' });

/** Nearer than this, the pin stands on the usual pickup. */
const SAME_SPOT_METRES = 8;

interface PickupPreferenceListProps {
  preference: RiderPreference;
  /** The place under the pin. */
  place: LocationObject;
  onSelectPreferenceLocation(point: LatLong): void;
}

/**
 * The choice between the rider's usual pickup and the pin. Which is chosen follows from where the pin stands.
 */
export function PickupPreferenceList({
  preference,
  place,
  onSelectPreferenceLocation,
}: PickupPreferenceListProps) {
  const theme = useTheme();
  const t = useTranslate();
  const usual = { lat: preference.pickupLat, lon: preference.pickupLon };
  const pin = latLongOf(place);
  // A place without coordinates counts as away from the usual pickup. The limit itself is outside:
  // at exactly 8 m the pin's own card is selected.
  const isOnUsual = !!pin && distanceMetres(pin, usual) < SAME_SPOT_METRES;
  // Opened on the usual pickup, there is no other place to offer yet, so only the usual card
  // shows.
  const [current, setCurrent] = useState(isOnUsual ? undefined : place);
  // Set while rendering, so no frame shows an outdated card. The comparison ends it after one
  // extra render; on the usual pickup the old value stays.
  if (!isOnUsual && current !== place) setCurrent(place);

  const currentPoint = latLongOf(current ?? null);
  // Pressing the card that is selected already does nothing, which spares the parent a needless
  // move.
  const handleSelectPreference = () => !isOnUsual && onSelectPreferenceLocation(usual);
  const handleSelectCurrent = () => isOnUsual && currentPoint && onSelectPreferenceLocation(currentPoint);
  return (
    <View accessibilityRole="radiogroup" style={theme.style('gap-2')}>
      {current && (
        <CardDefault
          testID="pickup-current"
          title={current.title ?? t(texts.WhereThePinWas)}
          description={current.subtitle}
          isSelected={!isOnUsual}
          onPress={handleSelectCurrent}
          suffixView={<LineIcon name="pin" color={theme.success} />}
        />
      )}
      <CardDefault
        testID="pickup-preference"
        title={t(texts.YourUsualPickup)}
        description={isOnUsual ? place.title : preference.pickupAddress}
        isSelected={isOnUsual}
        onPress={handleSelectPreference}
        suffixView={<LineIcon name="star" color={theme.accentText} />}
      />
    </View>
  );
}
