/*
 * Builds the cards that explain a fare: what it includes, the toll already in it and what riders
 * may still have to pay. FareCards hands one Ticket to three cards, and each decides from the
 * ticket's fields what to leave out. The cards for the route and for the benefits of booking ahead
 * are exported on their own and share the same section layout. Nothing is fetched or kept here,
 * and a press on the rate card button goes back to the caller.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import type { PriceAPIEntity } from '@/api/entities/money/money';
import { LineIcon } from '@/design/icons/LineIcon';
import { cardShadow } from '@/design/lists/card-shadow';
import { DropdownCard } from '@/design/lists/DropdownCard';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { ticketTexts as texts } from '../../lifecycle/booked/ticket-texts';
import { CardRideDetails } from '../../shared/details/CardRideDetails';
import { RateCardButton } from '../../shared/details/RateCardButton';
import type { ScheduledRideType } from '../../shared/ride-kind';
import { benefitTexts, ScheduleAheadBenefitsRow } from '../trip/ScheduleAheadBenefitsRow';
import type { Ticket } from './ticket';

interface SectionProps {
  testID: string;
  titleTextKey: AnyTextKey;
  children: ReactNode;
}

/**
 * The heading stands above the white box, not in it, while testID sits on the outer view, so a
 * search within that ID finds the title as well as the content.
 */
function SummarySection({ testID, titleTextKey, children }: SectionProps) {
  const theme = useTheme();
  return (
    <View testID={testID} style={theme.style('gap-2')}>
      <Text textKey={titleTextKey} type="subhead-1" accessibilityRole="header" />
      <View style={[theme.style('gap-4 p-4 rounded-2xl bg-surface'), cardShadow]}>{children}</View>
    </View>
  );
}

export const PickupAndDropCard = ({
  testID,
  origin,
  stops,
}: { testID: string } & Pick<Ticket, 'origin' | 'stops'>) => (
  <SummarySection testID={testID} titleTextKey={texts.PickupAndDrop}>
    <CardRideDetails
      originTitle={origin.title}
      originAddress={origin.address}
      stops={stops.map(({ title, address }) => ({ area: title, address }))}
    />
  </SummarySection>
);

interface ChargesTileProps {
  labelTextKey: AnyTextKey;
  value: string;
  extraTextKey: AnyTextKey;
  /**
   * The price alone, such as "₹18", which fills the gap in the text of extraTextKey. Without it
   * the tile has no second line.
   */
  extraValue?: string;
}

/**
 * A screen reader meets the tile as one element with one label, so the texts inside are marked as
 * not accessible by themselves. With the value "3 hr" and no extra, the label would end in a
 * space, which trim takes off.
 */
function ChargesTile({ labelTextKey, value, extraTextKey, extraValue }: ChargesTileProps) {
  const theme = useTheme();
  const t = useTranslate();
  const extra = extraValue ? t(extraTextKey, [extraValue]) : '';
  return (
    <View
      accessible
      accessibilityLabel={`${t(labelTextKey)} ${value} ${extra}`.trim()}
      style={theme.style('flex-1 gap-0.5')}
    >
      <Text textKey={labelTextKey} type="body-5" tone="muted" accessible={false} />
      <Text textWithoutTranslation={value} type="subhead-700" accessible={false} />
      {!!extra && <Text textWithoutTranslation={extra} type="body-8" tone="muted" accessible={false} />}
    </View>
  );
}

/**
 * FareCards spreads a whole ticket into these props, so at run time the rest object in the card
 * holds more than the two extra prices that its type names.
 */
interface IncludedProps extends Pick<Ticket, 'distance' | 'duration' | 'extraPerKm' | 'extraPerMinute'> {
  testID: string;
  onRateCardPress(): void;
}

/** The distance and the time that are paid for, and what more of either costs. */
function TripFareIncludesCard({ testID, distance, duration, onRateCardPress, ...extra }: IncludedProps) {
  // The distance is an empty string where the booking has none. Its tile and the dividing line
  // then go together, and the tile for the time, which is drawn in either case, takes the full
  // width.
  const theme = useTheme();
  return (
    <SummarySection testID={testID} titleTextKey={texts.TripFareIncludes}>
      <View style={theme.style('flex-row gap-4')}>
        {!!distance && (
          <>
            <ChargesTile
              labelTextKey={texts.Distance}
              value={distance}
              extraTextKey={texts.ExtraPerKmCharge}
              extraValue={extra.extraPerKm}
            />
            <View style={theme.style('w-px bg-line')} />
          </>
        )}
        <ChargesTile
          labelTextKey={texts.Time}
          value={duration}
          extraTextKey={texts.ExtraPerMinCharge}
          extraValue={extra.extraPerMinute}
        />
      </View>
      <RateCardButton testID="schedule_summary_rate_card" onPress={onRateCardPress} />
    </SummarySection>
  );
}

/** What riders pay on the way, unless their fare has a line for it. */
const usuallyNotCovered = [
  ['TOLL_CHARGES', texts.TollChargesStr],
  ['STATE_ENTRY_PERMIT_CHARGES', texts.StateAndPermitCharges],
  ['PARKING_CHARGE', texts.ParkingCharges],
  ['DRIVER_ALLOWANCE', texts.DriversPersonalExpenses],
] as const;

/**
 * The stroke of the circle covers radii 8 to 10 around the centre at 12. The slash ends 6.2 units
 * from the centre on both axes, a radius of about 8.8, so it meets the ring without sticking out.
 * The icon is hidden from screen readers, as the text beside it names the charge.
 */
const NotAllowedIcon = () => (
  <Svg width={18} height={18} viewBox="0 0 24 24" fill="none" aria-hidden>
    <Circle cx={12} cy={12} r={9} stroke="#DC3E42" strokeWidth={2} />
    <Path d="M5.8 5.8L18.2 18.2" stroke="#DC3E42" strokeWidth={2} />
  </Svg>
);

function NotCoveredCard({ testID, covered }: { testID: string } & Pick<Ticket, 'covered'>) {
  const theme = useTheme();
  // Codes are compared letter by letter, and the order of the table is kept. With
  // "DRIVER_ALLOWANCE" and "PARKING_CHARGE" covered, the toll and the state entry charges remain.
  // A covered code that the table doesn't have changes nothing.
  const notCovered = usuallyNotCovered.filter(([code]) => !covered.includes(code));
  // Otherwise a fare that covers all of the table would leave a heading and the closing note with
  // no charges between them.
  if (notCovered.length === 0) return null;
  return (
    <SummarySection testID={testID} titleTextKey={texts.WhatWeDoNotCover}>
      <View style={theme.style('gap-3')}>
        {notCovered.map(([, textKey]) => (
          <View key={textKey} style={theme.style('flex-row items-center gap-2')}>
            <NotAllowedIcon />
            <Text textKey={textKey} type="body" style={theme.style('flex-1')} />
          </View>
        ))}
        <Text textKey={texts.FareInformation} type="body-8" tone="muted" />
      </View>
    </SummarySection>
  );
}

/** The tolls on the way that the fare holds already. */
function TollIncludedCard({ testID, toll }: { testID: string; toll: PriceAPIEntity }) {
  const theme = useTheme();
  const t = useTranslate();
  // Used for both the visible price and the spoken label, so the two can't differ.
  const amount = formatCurrencyWithSymbol(toll.amount, toll.currency);
  return (
    <DropdownCard testID={testID} titleTextKey={texts.TripFareIncludes} initialState>
      <View style={theme.style('gap-2')}>
        <View
          accessible
          accessibilityLabel={`${t(texts.TollChargesStr)} ${amount}`}
          style={theme.style('flex-row items-center gap-2')}
        >
          <LineIcon name="check" size={18} color={theme.success} />
          <Text textKey={texts.TollChargesStr} type="body" accessible={false} style={theme.style('flex-1')} />
          <Text textWithoutTranslation={amount} type="body-1" accessible={false} />
        </View>
        <Text textKey={texts.TollChargesareincludedinyourFinalFare} type="body-8" tone="muted" />
      </View>
    </DropdownCard>
  );
}

export const ScheduleAheadBenefitsCard = ({
  testID,
  rideType,
}: {
  testID: string;
  rideType: ScheduledRideType;
}) => (
  <SummarySection testID={testID} titleTextKey={benefitTexts.ScheduleAheadBenefitsTitle}>
    <ScheduleAheadBenefitsRow rideType={rideType} />
  </SummarySection>
);

/** What the fare holds and what it doesn't. */
export function FareCards({ ticket, onRateCardPress }: { ticket: Ticket; onRateCardPress(): void }) {
  // The toll card depends on toll, and the list of unpaid charges on covered. The two must agree:
  // a toll without its code in covered would be named in both cards, and the code without a toll
  // in neither. ticketOf derives both from the same lines.
  const { toll } = ticket;
  return (
    <>
      <TripFareIncludesCard
        testID="schedule_summary_includes"
        {...ticket}
        onRateCardPress={onRateCardPress}
      />
      {toll && <TollIncludedCard testID="schedule_summary_toll" toll={toll} />}
      <NotCoveredCard testID="schedule_summary_not_covered" {...ticket} />
    </>
  );
}
