/*
 * Lays floating buttons and a bottom panel over a map. The panel measures itself and passes its
 * height to the map through the shared mapRef, so the map can allow for the part that is covered.
 * Whether onRecenter is given decides two things at once: if touches reach the map, and if the
 * recenter button can appear.
 */
import { type ReactNode, use } from 'react';
import { View } from 'react-native';
import type { LatLong } from '@/app/session/places';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow, sheetShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { mapsLabels } from '@/maps/maps-labels';
import { KeyboardAvoidingView } from '@/platform/keyboard/keyboard-controller';

interface RoundButtonProps {
  icon: LineIconName;
  label: string;
  /**
   * Used as the test id and as the event name, so a change here alters both.
   */
  id: string;
  onPress(): void;
}

/**
 * The button shows only an icon, so the label is what a screen reader reads out. It must come in
 * already translated.
 */
function RoundButton({ icon, label, id, onPress }: RoundButtonProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={id}
      eventName={id}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={[theme.style('w-11 h-11 rounded-full items-center justify-center bg-surface'), floatingShadow]}
    >
      <LineIcon name={icon} size={20} />
    </Pressable>
  );
}

interface MapPanelProps {
  onBack(): void;
  /** Without it the map stands still. */
  onRecenter?(rider: LatLong): void;
  /**
   * The content of the bottom panel. When its height changes, the panel is measured again and the
   * map is told the new height.
   */
  children: ReactNode;
}

/**
 * What lies over a map with a pin: the way back, the way to the rider, and a
 * panel that the pin keeps clear of.
 */
export function MapPanel({ onBack, onRecenter, children }: MapPanelProps) {
  const t = useTranslate();
  const theme = useTheme();
  // The map of the nearest provider, so the panel has to be rendered inside the provider of the
  // map that it covers.
  const { mapRef } = use(MapContext);
  const { top, bottom } = useSafeAreaInsets();
  // Undefined until a location is known, and the recenter button is left out for as long.
  const rider = useAppSelector(selectCurrentLocationCoords)?.coords;
  // With 'box-none' the wrapper takes no touches itself, so those that miss the buttons and the
  // panel fall through to the map. With 'auto' it catches them, and the map cannot be dragged. The
  // inner View is always 'box-none', so it never blocks on its own account. The measured height
  // includes the bottom inset, since that is padding of the panel. The map padding is set without
  // animation, so the map does not glide when the panel is first laid out.
  return (
    <KeyboardAvoidingView
      behavior="padding"
      pointerEvents={onRecenter ? 'box-none' : 'auto'}
      style={theme.style('flex-1')}
    >
      <View
        pointerEvents="box-none"
        style={[theme.style('flex-1 justify-between items-start px-4 pb-3'), { paddingTop: top }]}
      >
        <RoundButton
          icon="arrow-left"
          id="map_location_back_press"
          label={t('BackButton')}
          onPress={onBack}
        />
        {rider && onRecenter && (
          <View style={theme.style('self-end')}>
            <RoundButton
              icon="locate"
              id="map_location_recenter"
              label={t(mapsLabels.RecenterToCurrentLocation)}
              onPress={() => onRecenter(fromLatLng(rider))}
            />
          </View>
        )}
      </View>
      <View
        onLayout={({ nativeEvent }) =>
          mapRef.current?.addStaticMapPadding({ bottom: nativeEvent.layout.height }, { animated: false })
        }
        style={[
          theme.style('px-5 pt-5 gap-4 rounded-t-3xl bg-surface'),
          sheetShadow,
          { paddingBottom: bottom },
        ]}
      >
        {children}
      </View>
    </KeyboardAvoidingView>
  );
}
