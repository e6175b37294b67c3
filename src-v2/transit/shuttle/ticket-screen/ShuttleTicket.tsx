/*
 * Lays the ticket in a draggable sheet over the live map, with the controls, the driver's card and
 * the dialogs around it. One flow object from useShuttleTicket feeds them all, and
 * useBookingChanges derives from it what may still be changed. The measured height gives the snap
 * points, which in turn place the sheet, the map's covered part and the recenter button. Sheet and
 * button also share an animated position. Siblings drawn later lie on top, so the order of the
 * elements matters.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { createVariantComponent } from '@/config/create-variant-component';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ScreenshotGuard } from '@/design/qr/ScreenshotGuard';
import { MapProvider } from '@/maps/MapProvider';
import { useStartingPoint } from '../../bus-tracking/map/use-starting-point';
import { CancelTicketConfirmationModal } from '../../ticket-screens/cancel/CancelTicketConfirmationModal';
import { ShuttleCheckInConfirmModal } from '../check-in/ShuttleCheckInConfirmModal';
import { pickupOf, ShuttleLiveMap } from '../ticket/ShuttleLiveMap';
import {
  computeTicketSnapPoints,
  DRIVER_CARD_BOTTOM,
  getShuttleBottomBandHeight,
  getShuttleScrollBottomClearance,
  SHUTTLE_TICKET_DEFAULT_SNAP_INDEX,
} from '../ticket/ticket-layout';
import { DriverCallCard } from '../ticket-parts/DriverCallCard';
import { ShuttleRecenterButton } from '../ticket-parts/ShuttleRecenterButton';
import { ManageBookingModal } from './ManageBookingModal';
import { refundOf, TicketBody } from './TicketBody';
import { TicketControls } from './TicketControls';
import { TicketSheet } from './TicketSheet';
import { useBookingChanges } from './use-booking-changes';
import { useShuttleTicket } from './use-shuttle-ticket';

interface ShuttleTicketProps {
  journey: JourneyInfoResp;
  /** On a screen of its own, and not in the tickets tab. */
  canGoBack: boolean;
  /** False when it was opened from the history. */
  showHistory?: boolean;
}

function ShuttleTicketBase({ journey, canGoBack, showHistory = true }: ShuttleTicketProps) {
  const flow = useShuttleTicket(journey);
  const { shuttle, actions, checkIn, cancellation, isLoading, hasDriver } = flow;
  const { booking } = shuttle;
  const changes = useBookingChanges(flow);
  const insets = useSafeAreaInsets();
  const window = useWindowDimensions();
  // The window's height is a first guess until onLayout reports the room that the screen really
  // has.
  const [height, setHeight] = useState(window.height);
  // A ref, because losing the room needs no new render. It only matters once the room comes back.
  const hasNoRoom = useRef(false);
  const [round, setRound] = useState(0);
  // Measured from the top, so the sheet counts as being at the lower edge until it reports its own
  // position.
  const position = useSharedValue(height);
  const startingPoint = useStartingPoint();

  // Goes into the snap points, the scroll clearance and the driver's band alike. They have to
  // agree, or the card would cover the ticket's end.
  const bottom = canGoBack ? insets.bottom : 0;
  const canManage = !!changes;
  const refund = refundOf(shuttle);
  // A refund line takes a block at the ticket's end just as the manage button does, so either one
  // counts. TicketBody works out its height from the same condition, and the two must stay equal.
  const snapPoints = computeTicketSnapPoints(height, canManage || !!refund, bottom, true, hasDriver);
  const closeManaging = () => flow.setIsManaging(false);
  // Passes undefined through instead of wrapping it, since the modal shows a row for any callback
  // it gets. The managing sheet is closed before the change starts, so that it doesn't stay open
  // over what the change brings up.
  const thenClose = (act: (() => void) | undefined) =>
    act &&
    (() => {
      closeManaging();
      act();
    });

  /** In browsers, a covered screen has no height, and its sheet sinks. A new key opens the sheet again. */
  function takeRoom(room: number) {
    // For heights of 700, 0 and 700 again, the zero only sets the flag and the height stays 700.
    // The third call then raises round from 0 to 1, which mounts a new sheet. The flag is written
    // last because the line before needs the value from the previous layout.
    if (room > 0) setHeight(room);
    if (room > 0 && hasNoRoom.current) setRound(round + 1);
    hasNoRoom.current = room === 0;
  }

  // The recenter button gets the top of the sheet at its third snap point: a height of 800 and a
  // snap point of 700 give 100. A pickup without a location lets the map start at the rider's
  // starting point. The cancel dialog is there for as long as cancellation holds a leg.
  return (
    <View
      testID="shuttle-ticket-screen"
      style={styles.screen}
      onLayout={({ nativeEvent }) => takeRoom(nativeEvent.layout.height)}
    >
      <MapProvider
        mapId="shuttleTicketMap"
        initialCoordinate={pickupOf(booking).location ?? startingPoint}
        showsNativeUserLocation={false}
      >
        <ShuttleLiveMap shuttle={shuttle} coveredHeight={snapPoints[SHUTTLE_TICKET_DEFAULT_SNAP_INDEX]} />
        <TicketSheet
          key={round}
          snapPoints={snapPoints}
          position={position}
          bottomClearance={getShuttleScrollBottomClearance(hasDriver) + bottom}
        >
          <TicketBody flow={flow} refund={refund} canManage={canManage} />
        </TicketSheet>
        {/* Above the sheet, whose invisible strip would take the presses. */}
        <ShuttleRecenterButton
          shuttle={shuttle}
          expandedSheetPosition={height - snapPoints[2]}
          sheetPosition={position}
        />
        {/* Above that button too, which can still be pressed once it has faded. */}
        <TicketControls actions={actions} canGoBack={canGoBack} showHistory={showHistory} />
        {hasDriver && (
          <LinearGradient
            pointerEvents="box-none"
            colors={['rgba(255,255,255,0)', '#FFFFFF']}
            locations={[0, 0.35]}
            style={[
              styles.band,
              {
                height: getShuttleBottomBandHeight(hasDriver) + bottom,
                paddingBottom: DRIVER_CARD_BOTTOM + bottom,
              },
            ]}
          >
            <DriverCallCard name={booking.driverName} isLoading={isLoading} onCall={actions.onCallDriver} />
          </LinearGradient>
        )}
      </MapProvider>
      {/* A check-in whose answer got lost shows on the ticket. */}
      {!booking.isCheckedIn && (
        <ShuttleCheckInConfirmModal
          flow={checkIn}
          shuttleName={booking.busTagNumber || booking.vehicleNumber}
        />
      )}
      {flow.isManaging && changes && (
        <ManageBookingModal
          movesLeft={booking.remainingRescheduleCount}
          showRules={changes.showRules}
          onMove={thenClose(changes.move)}
          onCancel={thenClose(changes.cancel)}
          onClose={closeManaging}
        />
      )}
      {cancellation.leg && (
        <CancelTicketConfirmationModal
          {...cancellation}
          leg={cancellation.leg}
          onConfirm={cancellation.confirm}
          onRetry={() => cancellation.leg && cancellation.check(cancellation.leg)}
          onClose={cancellation.close}
        />
      )}
    </View>
  );
}

/**
 * Below, the journey's id is the key of this component, so another journey starts with fresh state
 * instead of taking over the round, the height and the open dialogs of the one before.
 */
const Design = createVariantComponent({ name: 'shuttleTicket', variants: { base: ShuttleTicketBase } });

/** The ticket of a booked shuttle seat, over a map on which the shuttle comes. */
export const ShuttleTicket = (props: ShuttleTicketProps) => (
  <ScreenshotGuard>
    <Design key={props.journey.journeyId} {...props} />
  </ScreenshotGuard>
);

/**
 * The band is pinned to the lower edge and pushes the card to its end, while its padding keeps the
 * card above the bottom inset.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  band: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    justifyContent: 'flex-end',
    paddingHorizontal: 16,
  },
});
