/*
 * Shows bus tracking on a map, either as a screen of its own or in place of a journey's steps.
 * Both entries go through `TrackingOnMap`, which supplies the map and picks one of two designs by
 * the app config. V1 runs `useBusTrackingFlow` and shares its model with the sheets through a
 * context, while V2 is given just the params. Each entry sets a `key`, and a changed key remounts
 * all that lies beneath, the choice of design included.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { HardwareBackpressHandler } from '@/app/back-press/HardwareBackpressHandler';
import { lazyPart } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectAppConfig, selectTabs } from '@/config/selectors';
import { MapProvider } from '@/maps/MapProvider';
import { type BusTrackingParams, busTrackingFlowOf } from '../buses/tracking-params';
import { useBusTrackingFlow } from './flow/use-bus-tracking-flow';
import { useStartingPoint } from './map/use-starting-point';
import { BusTrackingV2 } from './session/BusTrackingV2';
import { BusTrackingSheets } from './sheets/BusTrackingSheets';
import { BusTrackingProvider } from './sheets/tracking-context';

const PostBookingTicket = lazyPart(async () => (await import('../ticket-screens/TicketSheet')).TicketSheet);

interface WithParams {
  params: BusTrackingParams;
}

/**
 * Reads the store directly and not through a hook, so a later change of the config doesn't by
 * itself render the screen again.
 */
const shouldUseBusTrackingV2 = (params: BusTrackingParams) =>
  selectAppConfig(store.getState()).flowMigration.busTrackingV2Flows.includes(busTrackingFlowOf(params));

/** Decided once: a screen that is open keeps its design. */
const useOpensBusTrackingV2 = (params: BusTrackingParams) =>
  useState(() => shouldUseBusTrackingV2(params))[0];

function BusTrackingV1({ params }: WithParams) {
  const { model, ui, mpDispatch, handleIntent } = useBusTrackingFlow(params);
  return (
    <BusTrackingProvider value={model}>
      <BusTrackingSheets ui={ui} mpDispatch={mpDispatch} request={handleIntent} />
    </BusTrackingProvider>
  );
}

function TrackingOnMap({ params, mapId }: WithParams & { mapId: string }) {
  // The answer is kept in state, so `Design` stays the same component between renders. A change
  // midway would unmount the tracking and lose its state.
  const Design = useOpensBusTrackingV2(params) ? BusTrackingV2 : BusTrackingV1;
  return (
    <View testID="bus-tracking" style={{ flex: 1, overflow: 'hidden' }}>
      <MapProvider mapId={mapId} initialCoordinate={useStartingPoint()} showsNativeUserLocation={false}>
        <Design params={params} />
      </MapProvider>
    </View>
  );
}

/** Opened again for other buses while it is in front, the screen starts afresh. */
export const BusTrackingScreen = (params: BusTrackingParams) => (
  <HardwareBackpressHandler>
    <TrackingOnMap key={JSON.stringify(params)} params={params} mapId="BusTrackingMap" />
    {params.trackingMode === 'PostBooking' && params.journeyId && (
      <PostBookingTicket journeyId={params.journeyId} />
    )}
  </HardwareBackpressHandler>
);

/**
 * Tracking in place of a journey's steps. Whoever follows the journey has its ticket. Where no tab leads
 * there, it is a screen of its own, with its exit.
 */
export function InlineBusTrackingScreen({ params }: WithParams) {
  const isInline = useAppSelector(state => selectTabs(state).includes('LiveTab'));
  // The key covers the journey, leg and trip, so a change in another param updates the open
  // tracking without a restart. `BusTrackingScreen` uses its params as a whole instead.
  return (
    <TrackingOnMap
      key={`${params.journeyId} ${params.legOrder} ${params.tripId}`}
      params={{ ...params, isInline }}
      mapId="BusTrackingMapInline"
    />
  );
}
