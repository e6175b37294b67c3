/*
 * Lays out the detail screen in layers: a map or a scene at the back, a sheet with the current
 * step over it, and the header on top. The view data picks both the background and the content,
 * while `context` supplies the leg and the handlers. The sheet measures itself, and its height
 * tells the map and the scene how much room is left. A station where the rider waits has a full
 * background of its own and no sheet.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { sheetShadow } from '@/design/tokens/shadows';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapProvider } from '@/maps/MapProvider';
import { isFinished } from '../../journey/live-leg';
import { endJourney } from '../../live/engine/handlers/complete-journey';
import type { JourneyHandlerContext } from '../../live/engine/handlers/handler-context';
import { hasTicket } from '../../live/engine/handlers/screen-handlers';
import { originName } from '../../live/engine/props/live-words';
import type { LiveJourneyViewData } from '../../live/engine/rules/view-data';
import { screenTexts as texts } from '../../live/screen-texts';
import { MarkCompleteContext } from '../in-transit/exit-controls';
import { InTransitState } from '../in-transit/InTransitState';
import { LegOnMap } from '../map/LegOnMap';
import { RiderOnMap } from '../map/RiderOnMap';
import { JourneyNotice } from '../pieces/JourneyNotice';
import { ChooseLegRide } from '../preboarding/ChooseLegRide';
import { InStationBackground } from '../preboarding/InStationBackground';
import { PreboardingState } from '../preboarding/PreboardingState';
import { InBusBackground } from '../scenes/InBusBackground';
import { InDestinationStationZone } from '../scenes/InDestinationStationZone';
import { LiveJourneyHeader, type LiveJourneyHeaderProps } from './LiveJourneyHeader';

/**
 * `viewData` is undefined when the rules yield nothing. The screen then falls back to the map and
 * a message in the sheet.
 */
interface ViewProps {
  viewData: LiveJourneyViewData | undefined;
  context: JourneyHandlerContext;
}

/**
 * Chooses the sheet's content by view mode. The mode `waitingStation` never gets here, since the
 * caller draws it without a sheet.
 */
function SheetContent({ viewData, context }: ViewProps) {
  const { isLastLeg, staticInfo } = context.currentLeg;
  switch (viewData?.viewMode) {
    // On the last leg the rider can end the journey from here, even before boarding. There is no
    // next leg to go on to, so the control calls `endJourney`.
    case 'preboarding':
      return (
        <>
          <JourneyNotice context={context} />
          <PreboardingState {...viewData.preboardingProps} />
          {isLastLeg && (
            <MarkCompleteContext
              hasNextLeg={false}
              isThere={isFinished(context.currentLeg)}
              hasTicket={hasTicket(context)}
              onCompleteJourney={() => endJourney(context)}
            />
          )}
        </>
      );
    // The key is the leg's order, so the next ride mounts a new view and takes over no state from
    // the one before.
    case 'intransit':
      return (
        <>
          <JourneyNotice context={context} />
          <InTransitState key={staticInfo.legOrder} {...viewData.inTransitProps} />
        </>
      );
    // Keyed like the ride above, so a choice made for one leg isn't carried to another. This mode
    // shows no journey notice.
    case 'chooseRide':
      return <ChooseLegRide key={staticInfo.legOrder} {...viewData.chooseRideProps} />;
    default:
      return <Text textKey={texts.CouldNotDetermineViewState} type="body-2" tone="muted" />;
  }
}

/** A view in a sheet, over the map or over a scene of where the rider is. */
export function LiveJourneyDetailUI({
  viewData,
  context,
  isCovered,
  ...header
}: ViewProps & LiveJourneyHeaderProps & { isCovered: boolean }) {
  // While covered, the view is hidden with `display: 'none'` and not unmounted, so the map and the
  // state below survive until the list of stops closes.
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  // Zero until the first layout, and `LegOnMap` waits for a real height. Hiding the view lays it
  // out with a height of 0, which `onLayout` ignores to keep the last one. The scene ends 24
  // points below the sheet's top edge, so that nothing bare shows at its round corners: a sheet of
  // 400 gives a bottom of 376.
  const [sheetHeight, setSheetHeight] = useState(0);
  // Read once, at mount. Later locations must not reset where the map starts; `RiderOnMap` is
  // drawn apart from it.
  const [initialCoordinate] = useState(() => toLatLng(context.currentLeg.riderLocation));
  // Without view data the map is the background, as it needs only the context.
  const backgroundMode = viewData?.backgroundMode ?? 'map';
  // Only a ride under way can have a zone, which is drawn over the map or the scene but under the
  // sheet, and takes no touches.
  const zone = viewData?.viewMode === 'intransit' ? viewData.inStationZoneProps : undefined;

  return (
    <View
      testID="live-journey-detail"
      style={[theme.style('flex-1 overflow-hidden bg-surface'), isCovered && { display: 'none' }]}
    >
      {backgroundMode === 'map' && (
        <MapProvider
          mapId="MapAfterRide"
          initialCoordinate={initialCoordinate}
          showsNativeUserLocation={false}
        >
          {sheetHeight > 0 && <LegOnMap context={context} sheetHeight={sheetHeight} />}
          <RiderOnMap journeyId={context.journeyId} />
        </MapProvider>
      )}
      <View
        pointerEvents="none"
        style={[theme.style('absolute top-0 left-0 right-0'), { bottom: sheetHeight - 24 }]}
      >
        {backgroundMode === 'inBusBackground' && (
          <InBusBackground
            stopName={originName(context.currentLeg)}
            isBusHere={context.currentLeg.vehicleState === 'VEHICLEARRIVED'}
          />
        )}
        {zone && <InDestinationStationZone {...zone} />}
      </View>
      {viewData?.viewMode === 'waitingStation' ? (
        <InStationBackground {...viewData.waitingStationProps}>
          <JourneyNotice context={context} />
        </InStationBackground>
      ) : (
        <View
          onLayout={({ nativeEvent: { layout } }) =>
            layout.height > 0 && setSheetHeight(Math.round(layout.height))
          }
          style={[
            theme.style('absolute bottom-0 left-0 right-0 rounded-t-3xl bg-surface'),
            sheetShadow,
            { maxHeight: '68%' },
          ]}
        >
          <ScrollView
            tabIndex={0}
            contentContainerStyle={[theme.style('gap-4 px-4 pt-5'), { paddingBottom: bottom }]}
          >
            <SheetContent viewData={viewData} context={context} />
          </ScrollView>
        </View>
      )}
      <LiveJourneyHeader {...header} />
    </View>
  );
}
