/*
 * Holds the short notices around a ticket's code: a pill with the ticket's status, the same pill
 * in place of a code that can't be used, and notes on a changed trip and on a code shared by a
 * party. The pill takes its text and colours from one table, so a status looks alike wherever it
 * appears. Apart from the party note, which also asks for a trait of the app, the notices depend
 * on their props and the theme.
 */
import { View } from 'react-native';
import { selectAppName } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { traitOf } from '@/config/editions/trait-of';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { modeTexts } from '../../modes/mode-texts';
import type { LegTicketStatus } from '../../tickets/ticket-status';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { BlurredQRTicket } from '../codes/BlurredQRTicket';

/**
 * Each row gives the text, its tone and the class of the ground, read by position. A new
 * LegTicketStatus needs a row here, or the lookup in the pill no longer compiles.
 */
const looks = {
  issuing: [texts.TicketIsBeingIssued, 'info', 'bg-infoSoft'],
  upcoming: [texts.TicketIsUpcoming, 'info', 'bg-infoSoft'],
  unbought: [texts.TicketNotBought, 'muted', 'bg-fill'],
  onPass: [modeTexts.LegOnPass, 'success', 'bg-successSoft'],
  used: [texts.TicketIsUsed, 'muted', 'bg-fill'],
  live: [texts.TicketIsLive, 'success', 'bg-successSoft'],
  expired: [texts.TicketIsExpired, 'muted', 'bg-fill'],
  cancelled: [texts.TicketIsCancelled, 'danger', 'bg-dangerSoft'],
  failed: [texts.TicketIsFailed, 'danger', 'bg-dangerSoft'],
} as const;

interface TicketStatusPillProps {
  /** `onPass` for a leg on which a pass takes the ticket's place. */
  status: LegTicketStatus | 'onPass';
  /**
   * Changes padding and type size only; the colours stay those of the status.
   */
  isLarge?: boolean;
}

export function TicketStatusPill({ status, isLarge }: TicketStatusPillProps) {
  const theme = useTheme();
  const [textKey, tone, ground] = looks[status];
  return (
    <View
      testID={`ticket-${status}`}
      style={theme.style('rounded-full', ground, isLarge ? 'px-5 py-2' : 'px-2.5 py-1')}
    >
      <Text textKey={textKey} type={isLarge ? 'subhead-700' : 'body-7'} tone={tone} />
    </View>
  );
}

interface CodeNotValidProps {
  status: LegTicketStatus;
  /** The code stands below all the same. */
  isShown?: boolean;
}

/** In place of the code of a ticket that isn't valid yet, or no longer. */
export function CodeNotValid({ status, isShown }: CodeNotValidProps) {
  const theme = useTheme();
  // Made once for both branches: centred by itself when the code stands below, laid into the
  // blurred ticket when it takes the code's place.
  const pill = <TicketStatusPill status={status} isLarge />;
  return isShown ? (
    <View style={theme.style('items-center')}>{pill}</View>
  ) : (
    <BlurredQRTicket>{pill}</BlurredQRTicket>
  );
}

/** In place of the times of a trip that the rider won't take any more. */
export function NewTripToCome() {
  // The polite live region lets Android's screen reader announce the note when it appears, without
  // cutting off what is being read.
  const theme = useTheme();
  return (
    <View
      testID="new-trip-to-come"
      accessibilityLiveRegion="polite"
      style={theme.style('flex-row gap-2 p-3 rounded-2xl bg-infoSoft')}
    >
      <LineIcon name="clock" size={18} color={theme.info} />
      <Text textKey={texts.NewTripIsToCome} type="body-4" style={theme.style('flex-1')} />
    </View>
  );
}

/** Where a party has one code, it opens the gate once. */
export function MetroGroupScanNote({ isMetro, ticketCount = 0 }: { isMetro: boolean; ticketCount?: number }) {
  const theme = useTheme();
  const sharesCode = traitOf(useAppSelector(selectAppName), 'partySharesMetroCode');
  // All three conditions must hold. A missing count is taken as 0 and, like a count of 1, gives no
  // note, as a lone rider shares the code with nobody; from 2 on it is shown.
  if (!sharesCode || !isMetro || ticketCount < 2) return null;
  return (
    <View style={theme.style('flex-row gap-2 p-3 rounded-2xl bg-infoSoft')}>
      <LineIcon name="info" size={18} color={theme.info} />
      <Text textKey={texts.QRWillOpenGateOnce} type="body-4" style={theme.style('flex-1')} />
    </View>
  );
}
