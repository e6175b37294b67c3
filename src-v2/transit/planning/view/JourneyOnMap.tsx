import { use, useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/design/theme/theme';
import { TargetIcon } from '@/maps/controls/TargetIcon';
import { MapContext } from '@/maps/map-context';
import { multiModelDrawRoute } from '@/maps/route/journey-drawing';
import { planningTexts } from '../../journey/planning-texts';
import type { JourneyMapData } from '../map/journey-map-data';
import { recenterMap } from '../map/recenter-map';
import { useJourneyBuses } from '../map/use-journey-buses';
import { MapButton } from './JourneyHeader';

/** Room for the pins at the ends of the line, and for the names above or below them. */
const MARGIN = 48;

interface JourneyOnMapProps {
  mapData: JourneyMapData;
  /** How much of the map the header and the panel cover. */
  top: number;
  bottom: number;
}

/** Draws a journey on the map behind it, and offers to bring all of it back into view. */
export function JourneyOnMap({ mapData, top, bottom }: JourneyOnMapProps) {
  const theme = useTheme();
  const { mapRef } = use(MapContext);
  useJourneyBuses(mapData);
  const recenter = () => recenterMap(mapData, mapRef.current, { top: top + MARGIN, bottom: bottom + MARGIN });
  const showAll = useEffectEvent(recenter);

  useEffect(() => {
    const map = mapRef.current;
    if (!map) return;
    multiModelDrawRoute(map, mapData, { showStops: true });
    showAll();
    return map.clearRoute;
  }, [mapData, mapRef]);

  if (Object.keys(mapData).length === 0) return null;
  return (
    <View style={[theme.style('absolute right-4'), { bottom: bottom + 12 }]}>
      <MapButton testID="journey-recenter" labelKey={planningTexts.ShowWholeJourney} onPress={recenter}>
        <TargetIcon color={theme.text} size={22} />
      </MapButton>
    </View>
  );
}
