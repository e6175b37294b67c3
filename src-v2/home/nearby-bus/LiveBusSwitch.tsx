import { StyleSheet } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Pressable } from '@/design/press/pressables';
import { useTranslate } from '@/i18n/translate';
import { liveBusTrackingToggled, selectIsLiveBusTracking } from './live-buses-slice';
import { nearbyBusTexts as texts } from './nearby-bus-texts';

/** Makes the handle of the home sheet a switch for riders who use a screen reader: they can't pull it. */
export function LiveBusSwitch() {
  const t = useTranslate();
  const isOn = useAppSelector(selectIsLiveBusTracking);
  return (
    <Pressable
      testID="home_handle_live_buses"
      eventName="home_handle_live_buses"
      accessibilityRole="switch"
      aria-checked={isOn}
      accessibilityLabel={t(texts.LiveBusTracking)}
      accessibilityHint={t(texts.DoubleTapToViewLiveBuses)}
      onPress={() => dispatch(liveBusTrackingToggled())}
      style={StyleSheet.absoluteFill}
    />
  );
}
