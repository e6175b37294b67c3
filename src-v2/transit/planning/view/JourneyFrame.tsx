/*
 * Lays out the screen on which a journey or ride is shown: a map at the top, the header floating
 * over it, and a panel with scrolling content and a fixed footer. The map is positioned
 * absolutely, and an empty spacer in the normal flow decides where the panel begins. Pressing the
 * handle changes only the spacer's height, so the map keeps its size and the panel slides over it.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import { sheetShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { MapProvider } from '@/maps/MapProvider';
import type { JourneyDispatch } from '../../journey/changes/journey-action';
import type { JourneyEnds } from '../../journey/journey-search';
import { planningTexts as texts } from '../../journey/planning-texts';
import type { JourneyMapData } from '../map/journey-map-data';
import { HEADER_HEIGHT, JourneyHeader, type RideSums } from './JourneyHeader';
import { JourneyOnMap } from './JourneyOnMap';

/**
 * The part of the window's height left to the map while the panel is down. On a window 800 high
 * that is 304.
 */
const MAP_SHARE = 0.38;

interface JourneyFrameProps {
  testID: string;
  ends: JourneyEnds;
  sums?: RideSums;
  mapData: JourneyMapData;
  hasPreferences: boolean;
  mpDispatch: JourneyDispatch;
  footer: ReactNode;
  children: ReactNode;
}

/** A map with a panel over it, in which a journey or a single ride is shown and paid. */
export function JourneyFrame({
  testID,
  ends,
  sums,
  mapData,
  hasPreferences,
  mpDispatch,
  footer,
  children,
}: JourneyFrameProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { height } = useWindowDimensions();
  // The lower edge of the header, measured from the top of the screen. The map keeps its drawing
  // below it, and the raised panel stops 12 under it.
  const headerBottom = useSafeAreaInsets().top + HEADER_HEIGHT;
  const [isMapCovered, setIsMapCovered] = useState(false);
  const mapHeight = Math.round(height * MAP_SHARE);
  // Without a source both are undefined, and the map starts with no initial coordinate.
  const { lat, lng } = ends.source ?? {};

  // The map is 24 taller than the spacer so that it shows behind the panel's rounded corners;
  // JourneyOnMap gets the same 24 as its covered bottom edge. The spacer ignores touches, which
  // lets the map under it be dragged. With a top inset of 47 the header ends at 91, so a raised
  // panel starts at 103.
  return (
    <View testID={testID} style={theme.style('flex-1 overflow-hidden bg-surface')}>
      <View style={[theme.style('absolute top-0 left-0 right-0'), { height: mapHeight + 24 }]}>
        <MapProvider
          mapId="MapJourneyPlan"
          initialCoordinate={lat && lng ? { latitude: lat, longitude: lng } : undefined}
        >
          <JourneyOnMap mapData={mapData} top={headerBottom} bottom={24} />
        </MapProvider>
      </View>
      <JourneyHeader ends={ends} sums={sums} hasPreferences={hasPreferences} mpDispatch={mpDispatch} />
      {/* Gives way to a footer that needs more room, as with its notes unfolded on a small phone. */}
      <View
        pointerEvents="none"
        style={[theme.style('shrink'), { height: isMapCovered ? headerBottom + 12 : mapHeight }]}
      />
      <View style={[theme.style('grow rounded-t-3xl bg-surface'), sheetShadow]}>
        <Pressable
          testID="journey-panel-handle"
          eventName="journey-panel-handle"
          accessibilityRole="button"
          accessibilityLabel={t(isMapCovered ? texts.ShowMoreOfMap : texts.ShowMoreOfJourney)}
          hitSlop={8}
          onPress={() => setIsMapCovered(!isMapCovered)}
          style={theme.style('h-6 items-center justify-center')}
        >
          <View style={theme.style('w-10 h-1 rounded-full bg-faint')} />
        </Pressable>
        <ScrollView
          tabIndex={0}
          style={theme.style('basis-0')}
          contentContainerStyle={theme.style('grow gap-4 pb-6')}
        >
          {children}
        </ScrollView>
        {footer}
      </View>
    </View>
  );
}
