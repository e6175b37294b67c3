/*
 * Draws one ticket of a list as a card, with a placeholder for the time of loading and a heading
 * for groups of cards. The card puts the journey's legs in order once and takes its mode labels,
 * its two ends and its fare from that one array, while the refund and the departure are worked out
 * from the journey itself. It keeps no state of its own: a press hands the journey or the refund
 * data back to the caller, which decides what opens.
 */
import { View } from 'react-native';
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import type { MultimodalTravelMode } from '@/api/enums/api-enums';
import { Shimmer } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { toJourneyRefundData } from '@/payments/refunds/extract-refund-data';
import { RefundStatusPill } from '@/payments/refunds/RefundStatusPill';
import type { RefundData } from '@/payments/refunds/refund-data';
import { sortLegs } from '../../legs/connected-legs';
import { legEnds } from '../../legs/leg-ends';
import { busExtrasOf, transitLegsOf } from '../../legs/leg-extras';
import { sumOf } from '../../legs/passengers/totals';
import { ModeIcon } from '../../modes/ModeIcon';
import { MODES, mapModeToTransitType } from '../../modes/modes';
import { departureOf } from '../../tickets/order-of-use';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { useIsTripLeft } from '../../tickets/use-left-trip';
import type { TicketListEntry } from '../../tickets/use-ticket-data';
import { refundLines } from '../cards/BookingPaymentStatus';
import { TicketStatusPill } from '../cards/TicketNotices';

/** The ground and the text of a mode's label. */
const LABELS: Partial<Record<MultimodalTravelMode, readonly [backgroundColor: string, color: string]>> = {
  Metro: ['#F3E5F5', '#7E3878'],
  Subway: ['#E3F2FD', '#0057B7'],
};
/**
 * Stands in for each mode that has no entry in LABELS, not for buses alone, so a mode added later
 * gets these colours until it has its own.
 */
const BUS_LABEL = ['#FFF7D6', MODES.bus.color] as const;

/**
 * Names a leg by its bus route if it has one, otherwise by the translated name of its mode. A
 * route name comes from the data and isn't translated. With one line and flexShrink, a long name
 * is cut short instead of pushing the label out of the card.
 */
function ModeLabel({ leg }: { leg: LegInfo }) {
  const theme = useTheme();
  const t = useTranslate();
  const type = mapModeToTransitType(leg.travelMode);
  const [backgroundColor, color] = LABELS[leg.travelMode] ?? BUS_LABEL;
  return (
    <View style={[theme.style('flex-row items-center gap-1.5 px-2 py-1 rounded-lg'), { backgroundColor }]}>
      <ModeIcon type={type} size={16} color={color} />
      <Text
        textWithoutTranslation={busExtrasOf(leg)?.routeName ?? t(MODES[type].label)}
        type="body-1"
        numberOfLines={1}
        style={{ flexShrink: 1, color }}
      />
    </View>
  );
}

/**
 * Used for a departure only, so the year is left out. Without "as const" the values would widen to
 * string, which the option types of Intl don't accept.
 */
const weekday = { weekday: 'short', day: 'numeric', month: 'short' } as const;

interface TicketCardProps {
  ticket: TicketListEntry;
  /**
   * Gets the id of the list entry beside the journey, so that one handler can serve the whole
   * list.
   */
  onPress(journey: JourneyInfoResp, ticketId: string): void;
  onRefundPress(refund: RefundData): void;
}

/** One ticket in a list: its modes, its ends, when it leaves, its fare and what became of it. */
export function TicketCard({
  ticket: { id, journey, status, createdAt },
  onPress,
  onRefundPress,
}: TicketCardProps) {
  const theme = useTheme();
  // Sorted first, because the ends below rely on the order: legs[0] has to be the first ride and
  // the last element the final one. Of a metro ride from A to B and a bus from B to C, the card
  // reads "A → C".
  const legs = transitLegsOf(sortLegs(journey.legs));
  // A stop without a name gives undefined and is filtered out before the two are joined, so the
  // arrow appears only between two known names.
  const [from, to] = [legEnds(legs[0]).origin?.stop?.name, legEnds(legs.at(-1)).destination?.stop?.name];
  const refund = toJourneyRefundData(journey);
  // Undefined once the trip has left, or if no departure is known. The line below then falls back
  // to the time of purchase, and its text, its value and its date format have to change together,
  // which is why all three ask for departure.
  const departure = useIsTripLeft(journey) ? undefined : departureOf(journey);
  // The refund pill stands beside the Pressable, not within it, so that a press on it opens the
  // refund and not the ticket. The fare is summed over the transit legs, where one without a fare
  // counts as 0: 30, none and 20 make 50.
  return (
    <View style={theme.style('mb-3 rounded-[20px] border border-line bg-surface')}>
      <Pressable
        testID={`ticket-card-${id}`}
        eventName="ticket-card"
        accessibilityRole="button"
        onPress={() => onPress(journey, id)}
        style={theme.style('gap-3 p-4')}
      >
        <View style={theme.style('flex-row items-center gap-1.5')}>
          <View style={theme.style('flex-1 flex-row flex-wrap gap-1.5')}>
            {legs.map(leg => (
              <ModeLabel key={leg.order} leg={leg} />
            ))}
          </View>
          <TicketStatusPill status={status} />
        </View>
        <Text textWithoutTranslation={[from, to].filter(Boolean).join(' → ')} type="callout" />
        <View style={theme.style('flex-row items-center justify-between')}>
          <Text
            textKey={departure ? texts.TicketLeavesOn : texts.TicketBoughtOn}
            args={[
              { type: 'DATE', value: departure ?? createdAt, format: departure ? weekday : undefined },
              { type: 'TIME', value: departure ?? createdAt },
            ]}
            type="body-4"
            tone="muted"
          />
          <Text
            textWithoutTranslation={amountText(sumOf(legs, leg => leg.totalFare?.amount ?? 0))}
            type="callout-2"
          />
        </View>
      </Pressable>
      {refund?.refundStatus && (
        <View style={theme.style('px-4 pb-4')}>
          <RefundStatusPill
            testID={`ticket-refund-${id}`}
            status={refund.refundStatus}
            textKey={refundLines[refund.refundStatus]?.[0] ?? texts.TicketRefundDue}
            args={[amountText(refund.refundAmount ?? 0)]}
            onPress={() => onRefundPress(refund)}
          />
        </View>
      )}
    </View>
  );
}

/**
 * Has the margin, padding, gap and corner radius of TicketCard, so that the list moves little when
 * the cards take its place. The three bars stand for the labels, the ends and the bottom line.
 */
export function TicketCardShimmer() {
  const theme = useTheme();
  return (
    <View testID="state-loading" style={theme.style('mb-3 gap-3 p-4 rounded-[20px] bg-surface')}>
      <Shimmer width="40%" height={26} borderRadius={8} />
      <Shimmer width="80%" height={22} borderRadius={8} />
      <Shimmer width="55%" height={16} borderRadius={8} />
    </View>
  );
}

/**
 * The header role lets a screen reader's user jump from one group of tickets to the next.
 */
export function ListHeading({ textKey }: { textKey: TextKey }) {
  const theme = useTheme();
  return (
    <Text
      textKey={textKey}
      type="subhead-700"
      accessibilityRole="header"
      style={theme.style('mt-4 mb-3 px-1')}
    />
  );
}
