/*
 * Draws one ticket as a row that can be pressed, with its category, its dates and what is known of
 * its ride. The card itself decides only which blocks appear; the helpers for dates and rides then
 * drop whatever part has no value, so that no label or separator stands alone.
 */
import { View } from 'react-native';
import type { RideInfo } from '@/api/entities/support/issues';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { getShortDateParts } from '@/i18n/formats/dates';
import { formatInOwnCurrency } from '@/i18n/formats/money';
import type { AnyTextKey } from '@/i18n/translate';
import { ticketListTexts as texts } from './ticket-texts';

/** One dated line: a label, and the date's parts with dots between them. */
function TimestampLine({ labelTextKey, value }: { labelTextKey: AnyTextKey; value: string }) {
  const theme = useTheme();
  const { date = '', time = '' } = getShortDateParts(value) ?? {};
  // Without a readable date the label goes too, instead of standing there with nothing after it.
  if (!date) return null;
  return (
    <View style={theme.style('flex-row flex-wrap gap-x-1.5')}>
      <Text textKey={labelTextKey} type="body-5" numberOfLines={1} />
      <Text textWithoutTranslation={`${date} · ${time}`} type="body-4" tone="muted" numberOfLines={1} />
    </View>
  );
}

function RideLines({ pickupAddress, dropAddress, fare, rideDate }: RideInfo) {
  const theme = useTheme();
  // Missing addresses are dropped before joining, so the arrow appears only between two of them:
  // "MG Road" and "Airport" give "MG Road → Airport", "Airport" alone stays "Airport". With
  // neither, the text is empty and its line is left out.
  const route = [pickupAddress, dropAddress].filter(Boolean).join(' → ');
  // The fare is compared with undefined because a plain truth check would also drop a fare of 0. A
  // missing fare becomes false and a missing date undefined, and the filter removes both, so a
  // lone date has no dot after it.
  const details = [getShortDateParts(rideDate)?.date, fare !== undefined && formatInOwnCurrency(fare)].filter(
    Boolean,
  );
  return (
    <View style={theme.style('gap-0.5 mt-1')}>
      {!!route && <Text textWithoutTranslation={route} type="body-4" tone="muted" numberOfLines={2} />}
      {details.length > 0 && <Text textWithoutTranslation={details.join(' · ')} type="body-4" tone="muted" />}
    </View>
  );
}

interface TicketCardProps {
  testID: string;
  categoryName: string;
  /**
   * Like the closing date, it may be left out, and its line is then left out too.
   */
  openedOn?: string;
  closedOn?: string;
  /**
   * Left out for a ticket without ride details; the card then ends after the dates.
   */
  rideInfo?: RideInfo;
  onPress(): void;
}

/** One ticket of a list. */
export function TicketCard({ testID, categoryName, openedOn, closedOn, rideInfo, onPress }: TicketCardProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={testID}
      eventName="support-ticket"
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style('flex-row items-center gap-3 p-4 rounded-2xl bg-surface')}
    >
      <View style={theme.style('w-10 h-10 items-center justify-center rounded-full bg-fill')}>
        <LineIcon name="message" size={20} />
      </View>
      <View style={theme.style('flex-1 gap-0.5')}>
        <Text textWithoutTranslation={categoryName} type="subhead-1" numberOfLines={2} />
        {openedOn && <TimestampLine labelTextKey={texts.TicketOpenedOn} value={openedOn} />}
        {closedOn && <TimestampLine labelTextKey={texts.TicketClosedOn} value={closedOn} />}
        {rideInfo && <RideLines {...rideInfo} />}
      </View>
      <LineIcon name="chevron-right" size={20} color={theme.faint} />
    </Pressable>
  );
}
