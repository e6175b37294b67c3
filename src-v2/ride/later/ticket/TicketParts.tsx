/*
 * Draws the two yellow cards of a ticket and the rings that join them. Both cards take a finished
 * Ticket and choose what to show by which of its fields are filled, so a missing time, vehicle or
 * deposit leaves its part out. They share YellowFrame for their looks and hold no state of their
 * own. What depends on the present moment, the date line and the offer of free cancellation, is
 * worked out inside useEachSecond, so that a ticket left open stays right as time passes.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Svg, { Circle, Rect } from 'react-native-svg';
import { useEachSecond } from '@/app/time/use-each-second';
import { LineIcon } from '@/design/icons/LineIcon';
import { cardShadow } from '@/design/lists/card-shadow';
import { findDrawnPicture } from '@/design/pictures/drawn-picture-names';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { DrawnImage } from '@/design/pictures/PictureFrame';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { ticketTexts as texts } from '../../lifecycle/booked/ticket-texts';
import { FREE_CANCELLATION_HOURS, isCancellationFree } from '../../lifecycle/deposit/free-cancellation';
import { CardRideDetails } from '../../shared/details/CardRideDetails';
import type { Ticket } from './ticket';
import { clockTime, dateLine, dayAndClockTime } from './ticket-times';

/** A frame in the colour of taxis, with a white box in it. */
function YellowFrame({ header, children }: { header?: ReactNode; children: ReactNode }) {
  const theme = useTheme();
  // The frame has no border: its yellow background shows through the padding around the inner box.
  // A header is drawn outside that box and so stands on the yellow. Without one, its row and the
  // row's padding are left out.
  const { Fill_yellowMid } = useThemeColors();
  return (
    <View style={[theme.style('rounded-2xl p-1.5'), cardShadow, { backgroundColor: Fill_yellowMid }]}>
      {header && <View style={theme.style('flex-row px-2 pt-1 pb-2')}>{header}</View>}
      <View style={theme.style('rounded-xl bg-surface p-4 gap-3')}>{children}</View>
    </View>
  );
}

/** Date, times and fare of the ride, with its vehicle. */
export function ScheduledTicketCard({ ticket }: { ticket: Ticket }) {
  const theme = useTheme();
  const t = useTranslate();
  // An empty duration, for a ride of less than a minute, is made a boolean before && below, since
  // React Native takes no bare string as a child of a View. The vehicle's name sits inside the
  // check for serviceTierType, so without a tier it isn't shown either.
  const { pickupTime, returnTime, fare, duration, serviceTierType, vehicleName } = ticket;
  // The line turns from "Mon, Jan 5" into "Today, Jan 5" when the day of the pickup begins in the
  // city, which can happen while the card is open.
  const date = useEachSecond(() => pickupTime && dateLine(pickupTime));
  return (
    <YellowFrame header={<EditionLogo />}>
      <View style={theme.style('flex-row flex-wrap gap-3')}>
        <View style={[theme.style('flex-1 gap-1'), { minWidth: 120 }]}>
          {pickupTime && (
            <>
              <Text
                testID="ticket-date"
                textWithoutTranslation={date}
                type="body-1"
                tone="muted"
                numberOfLines={1}
              />
              <Text textKey={texts.PickupAtTime} args={[clockTime(pickupTime)]} type="subhead-700" />
            </>
          )}
          {returnTime && (
            <Text textKey={texts.DropAtTime} args={[dayAndClockTime(returnTime)]} type="body-1" />
          )}
          <Text textKey={texts.PriceEstimateAmount} args={[fare]} type="body-1" />
          {!!duration && <Text textKey={texts.DurationEstimateValue} args={[duration]} type="body-subtext" />}
        </View>
        {serviceTierType && (
          <View style={theme.style('items-center gap-1')}>
            <DrawnImage
              name={findDrawnPicture(serviceTierType) ?? 'sedan'}
              accessibilityLabel={t(texts.VehicleImage)}
              style={{ width: 96, height: 64 }}
            />
            {vehicleName && <Text textWithoutTranslation={vehicleName} type="body-7" tone="muted" />}
          </View>
        )}
      </View>
    </YellowFrame>
  );
}

/**
 * Equal to the height of the viewBox in Ring, so one unit of the drawing is one unit of layout.
 * With OVERLAP taken off above and below, the rings add 40 - 14 - 14 = 12 to the layout, which is
 * the gap between the two cards.
 */
const RING_HEIGHT = 40;
/** How far each of the two cards reaches under the rings. */
const OVERLAP = 14;

/**
 * The shapes are painted in order: two dark holes, the bar across them, then its highlight. The
 * holes reach from 1 to 11 and from 29 to 39, so each lies within the 14 units that overlap a
 * card. Moving a hole or changing OVERLAP alone can push it into the gap.
 */
const Ring = () => (
  <Svg width={14} height={RING_HEIGHT} viewBox="0 0 14 40">
    <Circle cx={7} cy={6} r={5} fill="#14171F" />
    <Circle cx={7} cy={34} r={5} fill="#14171F" />
    <Rect x={4} y={5} width={6} height={30} rx={3} fill="#C9CED6" />
    <Rect x={5} y={6} width={1.6} height={28} rx={0.8} fill="#FFFFFF" />
  </Svg>
);

/** The rings that hold two cards together like the leaves of a calendar. */
export const TicketRings = () => (
  <View
    aria-hidden
    pointerEvents="none"
    style={{
      flexDirection: 'row',
      justifyContent: 'space-between',
      paddingHorizontal: 40,
      marginVertical: -OVERLAP,
      zIndex: 1,
    }}
  >
    <Ring />
    <Ring />
  </View>
);

const Notice = ({ textKey, args }: { textKey: TextKey; args: string[] }) => (
  <View style={{ flexDirection: 'row', gap: 8 }}>
    <LineIcon name="info" size={18} color="#4B5563" />
    <Text textKey={textKey} args={args} type="body-3" style={{ flex: 1, color: '#4B5563' }} />
  </View>
);

/** The way, and what has been paid already. */
export function TripDetailsCard({ ticket, showRoute }: { ticket: Ticket; showRoute: boolean }) {
  const theme = useTheme();
  const { origin, stops, deposit, depositKey, pickupTime, isOver } = ticket;
  // Checked again as time passes, because the free period can end while the card is open. The
  // answer matters just inside the deposit notice, which needs an amount, a text for its state and
  // a ride that isn't over.
  const canCancelFree = useEachSecond(() => !isOver && isCancellationFree(pickupTime));
  return (
    <YellowFrame>
      <Text textKey={texts.TripDetails} type="subhead-1" accessibilityRole="header" />
      {showRoute && (
        <CardRideDetails
          originTitle={origin.title}
          originAddress={origin.address}
          stops={stops.map(({ title, address }) => ({ area: title, address }))}
        />
      )}
      {deposit && depositKey && !isOver && (
        <View
          testID="deposit-notice"
          style={theme.style('gap-2 p-3 rounded-xl border border-warning bg-warningSoft')}
        >
          <Notice textKey={depositKey} args={[deposit]} />
          {canCancelFree && (
            <Notice
              textKey={texts.FreeCancellationHoursBeforePickup}
              args={[String(FREE_CANCELLATION_HOURS)]}
            />
          )}
        </View>
      )}
    </YellowFrame>
  );
}
