/*
 * Lays out a screen on which a place is edited: a map that fills the space, with a panel at its
 * foot. The panel measures itself and passes its height to the map as bottom padding, reaching the
 * map through `MapContext`. It therefore belongs among the children of `EditMap`, inside the map's
 * provider.
 */
import { type ReactNode, use } from 'react';
import { View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { sheetShadow } from '@/design/tokens/shadows';
import { MapProvider } from '@/maps/MapProvider';
import { MapContext } from '@/maps/map-context';
import { pointsOf } from '../../tracking/drive-target';

interface EditMapProps {
  mapId: string;
  /**
   * Where the map opens. Without it the list of places is empty.
   */
  start?: LocationObject;
  children: ReactNode;
}

/** The map of an edit screen, below the screen's header. */
export function EditMap({ mapId, start, children }: EditMapProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const [initialCoordinate] = pointsOf({ places: start ? [start] : [] });
  // The map reaches down under the bottom inset, and the panel pads its content by the same
  // amount. With an inset of 34, the margin is −34 and the padding 34.
  return (
    <View style={[theme.style('flex-1 overflow-hidden'), { marginBottom: -bottom }]}>
      <MapProvider mapId={mapId} initialCoordinate={initialCoordinate}>
        {children}
      </MapProvider>
    </View>
  );
}

interface EditPanelProps {
  /** Floats over the panel's upper edge. */
  recenter?: ReactNode;
  /**
   * Gets the panel's whole height, bottom inset included.
   */
  onHeight?(height: number): void;
  children: ReactNode;
}

/** The panel below the map of an edit screen. The map is centred above it, so that the pin stays visible. */
export function EditPanel({ recenter, onHeight, children }: EditPanelProps) {
  const theme = useTheme();
  const { mapRef } = use(MapContext);
  const { bottom } = useSafeAreaInsets();
  // The wrappers let touches through, so the map can still be dragged above the panel.
  return (
    <View pointerEvents="box-none" style={theme.style('flex-1')}>
      <View pointerEvents="box-none" style={theme.style('flex-1')}>
        {recenter}
      </View>
      <View
        onLayout={({ nativeEvent: { layout } }) => {
          // Runs again whenever the panel's height changes, so the padding follows, without an
          // animation.
          mapRef.current?.addStaticMapPadding({ bottom: layout.height }, { animated: false });
          onHeight?.(layout.height);
        }}
        style={[
          theme.style('px-5 pt-5 gap-3 rounded-t-3xl bg-surface'),
          sheetShadow,
          { paddingBottom: bottom },
        ]}
      >
        {children}
      </View>
    </View>
  );
}
