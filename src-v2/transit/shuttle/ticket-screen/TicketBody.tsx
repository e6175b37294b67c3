/*
 * Draws the ticket from top to bottom: the head with the facts, the pickup, the tear line, the
 * drop, and then the manage button or the refund. The paper, its edges and its rails are drawn
 * first and lie behind. Their sizes come from the layout helpers, from which ShuttleTicket also
 * gets the sheet's snap points, so a block that changes its height has to change there too. The
 * only state kept here is which fact's explanation is open.
 */
import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { extractRefundDataFromLegs } from '@/payments/refunds/extract-refund-data';
import { refundLines } from '../../ticket-screens/cards/BookingPaymentStatus';
import { NewTripToCome } from '../../ticket-screens/cards/TicketNotices';
import { shuttleTicketTexts as texts } from '../../tickets/shuttle-ticket-texts';
import { TicketBrandRail } from '../paper/TicketBrandRail';
import { TicketEdge } from '../paper/TicketEdge';
import { TicketPaper } from '../paper/TicketPaper';
import { TicketTearLine } from '../paper/TicketTearLine';
import {
  END_MARGIN,
  FACT_ROW_TO_STOP,
  getShuttleTicketFirstStopBottom,
  getShuttleTicketHeight,
  SHUTTLE_ETA_BLOCK_HEIGHT,
  SHUTTLE_TICKET_FACT_ROW_BOTTOM,
  SHUTTLE_TICKET_WIDTH_INSET,
  STOP_TO_STOP,
} from '../ticket/ticket-layout';
import { ShuttleCheckInAction } from '../ticket-parts/ShuttleCheckInAction';
import { ShuttleEtaBlock } from '../ticket-parts/ShuttleEtaBlock';
import { ShuttleStopBlock } from '../ticket-parts/ShuttleStopBlock';
import { ShuttleTicketTitle } from '../ticket-parts/ShuttleTicketTitle';
import { type TicketFact, TicketFactRow } from '../ticket-parts/TicketFactRow';
import type { ShuttleTicketFlow } from './use-shuttle-ticket';

/**
 * Has to equal the row height in TicketFactRow's styles. Subtracted from the row's bottom, it
 * gives the height of the paper's head.
 */
const FACT_ROW_HEIGHT = 66;
/**
 * Windows narrower than this get the compact facts: 359 does, 360 doesn't.
 */
const NARROW = 360;

/**
 * The fallbacks use || so that an empty string counts as missing too. The order matters to
 * TicketFactRow, where the last fact opens its bubble to the left and earlier facts lie above
 * later ones. Riders has no infoKey, so its label can't be pressed.
 */
function factsOf({ booking }: ShuttleTicketFlow['shuttle']): TicketFact[] {
  const { busTagNumber, vehicleNumber, riderCount, arrivalTime, pickupTime } = booking;
  return [
    {
      key: 'shuttle',
      labelKey: texts.ShuttleFact,
      infoKey: texts.ShuttleFactInfo,
      value: busTagNumber || vehicleNumber,
      icon: 'bus',
    },
    {
      key: 'riders',
      labelKey: texts.RidersFact,
      value: riderCount,
      icon: 'user',
    },
    {
      key: 'pickup',
      labelKey: texts.PickupFact,
      infoKey: texts.PickupFactInfo,
      value: arrivalTime || pickupTime,
      icon: 'clock',
    },
  ];
}

/** What became of a cancelled seat's fare; nothing while there is no refund. */
export function refundOf({ booking }: ShuttleTicketFlow['shuttle']) {
  // A booking without a leg has no refund to read, and the result is then as empty as for a leg
  // without a refund status.
  const refund = booking.leg && extractRefundDataFromLegs([booking.leg]);
  // A status that refundLines doesn't know also ends up without a text. The ticket then shows no
  // refund block and reserves no room for it.
  const textKey = refund?.refundStatus && refundLines[refund.refundStatus]?.[0];
  // A known status without an amount is shown with 0.
  return textKey && { textKey, amount: refund.refundAmount ?? 0 };
}

interface TicketBodyProps {
  flow: ShuttleTicketFlow;
  /**
   * Handed in instead of worked out here, because ShuttleTicket needs it for the snap points as
   * well.
   */
  refund: ReturnType<typeof refundOf>;
  /** The ticket ends with the way to change the booking. */
  canManage: boolean;
}

/** The printed ticket. What changes while the shuttle drives is read by its parts, not by the ticket. */
export function TicketBody({ flow, refund, canManage }: TicketBodyProps) {
  const theme = useTheme();
  const window = useWindowDimensions();
  // One key for the whole row. With 'shuttle' open, a press on 'pickup' stores 'pickup' and so
  // closes the first bubble. A second press on 'pickup' stores undefined.
  const [openInfoKey, setOpenInfoKey] = useState<string>();
  const { shuttle, isLoading, actions, checkIn, canCheckIn } = flow;
  const { booking } = shuttle;
  // The inset is taken off on both sides, since the ticket is centred in the window.
  const width = window.width - 2 * SHUTTLE_TICKET_WIDTH_INSET;
  // The first argument says whether a block follows the drop. It must match the condition that
  // ShuttleTicket uses for the snap points, or the sheet's stops no longer fit the ticket.
  const height = getShuttleTicketHeight(canManage || !!refund, true);
  // Half of the gap between the stops lies above the tear. The tear line further down is centred
  // in a view of that same height, so the line and the paper's tear meet. A gap of 60 would put
  // both 30 below the end of the pickup.
  const tearAt = getShuttleTicketFirstStopBottom(true) + STOP_TO_STOP / 2;
  // The head has a fixed height, and its row with the picture and the arrival takes what the top
  // line, the title and the facts leave over. Once flow.isTripLeft holds, the notice of a new trip
  // replaces the title, so the state of the old one is no longer announced. The blocks for
  // managing and for the refund have the same height, which lets one take the other's place.
  return (
    <View testID="shuttle-ticket" style={{ width, height, alignSelf: 'center' }}>
      <TicketEdge side="left" height={height} color="#FFFFFF" />
      <TicketEdge side="right" height={height} color="#FFFFFF" />
      <TicketPaper
        width={width}
        height={height}
        tearAt={tearAt}
        headHeight={SHUTTLE_TICKET_FACT_ROW_BOTTOM - FACT_ROW_HEIGHT}
      />
      <TicketBrandRail side="left" height={height} />
      <TicketBrandRail side="right" height={height} />

      <View style={{ height: SHUTTLE_TICKET_FACT_ROW_BOTTOM, zIndex: 1 }}>
        <View style={theme.style('h-[54px] flex-row items-center gap-2 pt-2 px-6')}>
          <Image image="shuttle_govt_logo" style={{ width: 30, height: 30 }} />
          <Text
            textWithoutTranslation={booking.cityName}
            type="body-5"
            tone="muted"
            numberOfLines={1}
            style={theme.style('flex-1')}
          />
          <ShuttleCheckInAction
            isCheckedIn={booking.isCheckedIn}
            withinCheckInWindow={canCheckIn}
            onCheckIn={checkIn.open}
          />
        </View>
        <View style={theme.style('px-6')}>
          {flow.isTripLeft ? <NewTripToCome /> : <ShuttleTicketTitle shuttle={shuttle} />}
        </View>
        <View style={theme.style('flex-1 flex-row items-center justify-center gap-5')}>
          <Image image="shuttle_bus" style={{ width: 150, height: 88 }} />
          <ShuttleEtaBlock shuttle={shuttle} isLoading={isLoading} />
        </View>
        <TicketFactRow
          facts={factsOf(shuttle)}
          compact={window.width < NARROW}
          isLoading={isLoading}
          openInfoKey={openInfoKey}
          onToggleInfo={key => setOpenInfoKey(key === openInfoKey ? undefined : key)}
        />
      </View>

      <View style={{ marginTop: FACT_ROW_TO_STOP }}>
        <ShuttleStopBlock
          shuttle={shuttle}
          isLoading={isLoading}
          stop="pickup"
          testIDPrefix="shuttle-ticket-pickup"
          labelKey={texts.ShuttlePickupStop}
          stopName={booking.pickupName}
          onDirectionPress={actions.onPickupDirection}
        />
      </View>
      <View style={[theme.style('items-center justify-center'), { height: STOP_TO_STOP }]}>
        <TicketTearLine width={width - 36} />
      </View>
      <ShuttleStopBlock
        shuttle={shuttle}
        isLoading={isLoading}
        stop="drop"
        testIDPrefix="shuttle-ticket-drop"
        labelKey={texts.ShuttleDropStop}
        stopName={booking.destinationName}
        onDirectionPress={actions.onDropDirection}
      />
      {canManage && (
        <View style={[theme.style('px-6 justify-end'), { height: SHUTTLE_ETA_BLOCK_HEIGHT }]}>
          <ScalePressable
            testID="shuttle-ticket-manage"
            onPress={() => flow.setIsManaging(true)}
            style={theme.style('h-12 flex-row items-center justify-center gap-2 rounded-2xl bg-fill')}
          >
            <LineIcon name="edit" size={16} />
            <Text textKey={texts.ManageBooking} type="callout-2" />
          </ScalePressable>
        </View>
      )}
      {refund && (
        <View
          testID="shuttle-ticket-refund"
          style={[theme.style('px-6 justify-center'), { height: SHUTTLE_ETA_BLOCK_HEIGHT }]}
        >
          <Text textKey={refund.textKey} args={[amountText(refund.amount)]} type="body-1" />
        </View>
      )}
      <View style={{ height: END_MARGIN }} />
    </View>
  );
}
