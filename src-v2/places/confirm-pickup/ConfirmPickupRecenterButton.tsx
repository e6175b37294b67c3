/*
 * Offers one button that sends the camera back to the rider's current location and then signals
 * the recentring through the session store. Both steps run in the press handler, which reads the
 * store at that moment, so the button doesn't render again when the location changes.
 */
import { use } from 'react';
import { View } from 'react-native';
import { latLongOf } from '@/app/session/places';
import { selectCurrentLocation } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { DEFAULT_CAMERA_ZOOM_CONFIRM_PICKUP } from '@/config/shared-constants';
import { Button } from '@/design/button/Button';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { TargetIcon } from '@/maps/controls/TargetIcon';
import { MapContext } from '@/maps/map-context';

const texts = defineTexts({ RecenterMap: 'Recenter map' });

/** Brings map and pin back to the rider, where confirm pickup is a screen of its own. */
export function ConfirmPickupRecenterButton() {
  const theme = useTheme();
  const t = useTranslate();
  const { mapRef } = use(MapContext);
  const recenter = () => {
    // Without a known location only the camera move is skipped.
    const rider = latLongOf(selectCurrentLocation(store.getState()));
    if (rider)
      mapRef.current?.animateCamera({ ...rider, zoom: DEFAULT_CAMERA_ZOOM_CONFIRM_PICKUP, duration: 500 });
    // Dispatched on each press, even when the camera stayed where it was, so a listener can't take
    // it as proof that the map moved.
    dispatch(sessionActions.setOnRecenter(true));
  };
  return (
    <View pointerEvents="box-none" style={theme.style('w-full flex-row justify-end')}>
      <Button
        type="secondary"
        size="md"
        testID="confirm_pickup_recenter_btn"
        accessibilityLabel={t(texts.RecenterMap)}
        prefix={<TargetIcon color={theme.text} />}
        onPress={recenter}
      />
    </View>
  );
}
