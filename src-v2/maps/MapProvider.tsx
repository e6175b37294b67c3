import { type PropsWithChildren, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GlobalMapComponent, type GlobalMapProps } from './GlobalMapComponent';
import { MapContext } from './map-context';
import { createMapHandle } from './scene/map-handle';
import { usePreventMapPressOnMarker } from './use-prevent-map-press-on-marker';

interface MapProviderProps extends GlobalMapProps {
  mapId?: string;
}

/** Puts one map behind its children, which draw on it through the handle in `MapContext`. */
export function MapProvider({ mapId = '', children, ...map }: PropsWithChildren<MapProviderProps>) {
  const [handle] = useState(() => createMapHandle({ mapId, initialCoordinate: map.initialCoordinate }));
  const { onMarkerPress, shouldAllowMapPress } = usePreventMapPressOnMarker();
  const [context] = useState({ mapRef: { current: handle }, onMarkerPress, shouldAllowMapPress });
  return (
    <MapContext value={context}>
      <GlobalMapComponent
        {...map}
        handle={handle}
        onPress={() => {
          if (shouldAllowMapPress()) handle.turnOffAllCallouts();
        }}
      />
      <View style={[StyleSheet.absoluteFill, styles.screens]}>{children}</View>
    </MapContext>
  );
}

// With an index of its own it stays one layer, or a child with a negative index would
// lie behind the map on a phone.
const styles = StyleSheet.create({ screens: { zIndex: 0, pointerEvents: 'box-none' } });
