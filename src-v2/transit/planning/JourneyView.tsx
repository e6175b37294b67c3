import { useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { LoadFailure } from '@/design/screen/LoadedContent';
import { useTheme } from '@/design/theme/theme';
import { sheetShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { MapProvider } from '@/maps/MapProvider';
import type { JourneyMapData } from '../map/journey-map-data';
import { JourneyLegsList } from './cells/JourneyLegsList';
import type { JourneyDispatch } from './journey-action';
import { planningTexts as texts } from './planning-texts';
import type { JourneyEnds } from './search/journey-search';
import { ClosedLinesNotice } from './view/ClosedLinesNotice';
import { JourneyFooter } from './view/JourneyFooter';
import { HEADER_HEIGHT, JourneyHeader } from './view/JourneyHeader';
import { JourneyOnMap } from './view/JourneyOnMap';
import { JourneyOptionChips } from './view/JourneyOptionChips';
import { LegsShimmer } from './view/LegsShimmer';

interface JourneyViewProps {
  ends: JourneyEnds;
  options?: readonly JourneyData[];
  /** The chosen option, and its legs once they have come. */
  journeyId?: string;
  journey?: JourneyInfoResp;
  hasFailed: boolean;
  /** False for the journeys of a ride search, which other preferences wouldn't change. */
  canSearchAgain: boolean;
  journeyMapData: JourneyMapData;
  loadingDataForLeg?: number;
  skippedLegOrders: Readonly<Record<number, boolean>>;
  mpDispatch: JourneyDispatch;
}

const MAP_SHARE = 0.38;

export function JourneyView({
  ends,
  options,
  journeyId,
  journey,
  hasFailed,
  canSearchAgain,
  ...legs
}: JourneyViewProps) {
  const { mpDispatch, journeyMapData, skippedLegOrders } = legs;
  const theme = useTheme();
  const t = useTranslate();
  const { height } = useWindowDimensions();
  const headerBottom = useSafeAreaInsets().top + HEADER_HEIGHT;
  const [isMapCovered, setIsMapCovered] = useState(false);
  const mapHeight = Math.round(height * MAP_SHARE);
  const { lat, lng } = ends.source ?? {};

  return (
    <View testID="journey-details" style={theme.style('flex-1 overflow-hidden bg-surface')}>
      <View style={[theme.style('absolute top-0 left-0 right-0'), { height: mapHeight + 24 }]}>
        <MapProvider
          mapId="MapJourneyPlan"
          initialCoordinate={lat && lng ? { latitude: lat, longitude: lng } : undefined}
        >
          <JourneyOnMap mapData={journeyMapData} top={headerBottom} bottom={24} />
        </MapProvider>
      </View>
      <JourneyHeader ends={ends} hasPreferences={canSearchAgain} mpDispatch={mpDispatch} />
      <View
        style={[
          theme.style('absolute bottom-0 left-0 right-0 rounded-t-3xl bg-surface'),
          sheetShadow,
          { top: isMapCovered ? headerBottom + 12 : mapHeight },
        ]}
      >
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
        <ScrollView contentContainerStyle={theme.style('grow gap-4 pb-6')}>
          {(options || !hasFailed) && (
            <JourneyOptionChips
              options={options}
              journeyId={journeyId}
              journey={journey}
              mpDispatch={mpDispatch}
            />
          )}
          <View style={theme.style('grow gap-4 px-4')}>
            {journey && <ClosedLinesNotice />}
            {journey && <JourneyLegsList legs={journey.legs} {...legs} />}
            {!journey &&
              (hasFailed ? <LoadFailure onRetry={() => mpDispatch({ type: 'RETRY' })} /> : <LegsShimmer />)}
          </View>
        </ScrollView>
        {journey && (
          <JourneyFooter journey={journey} skippedLegOrders={skippedLegOrders} mpDispatch={mpDispatch} />
        )}
      </View>
    </View>
  );
}
