/*
 * Draws the sheet of a ticket cancellation from the step it is given. The error step offers a
 * retry, two steps explain why cancelling isn't possible, and the rest show the charges, with
 * placeholders until the status data is there. Nothing is remembered here: presses go out through
 * the callbacks, and the next step comes back in the props.
 */
import { View } from 'react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { Button } from '@/design/button/Button';
import { Shimmer } from '@/design/loading/Shimmer';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import type { Tone } from '@/design/theme/roles';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import type { CancellationState, CancelStatusData } from '../../journey/cancellation-flow';
import { calculateTotalTicketsFromExtraInfo } from '../../legs/passengers/totals';
import { Perforation } from '../../tickets/paper';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { FactRow } from '../paper/FactRow';

function AmountWithShimmer({
  amount,
  isLoading,
  tone,
}: {
  amount?: number;
  isLoading: boolean;
  tone?: Tone;
}) {
  // Has to come before the dash. While loading, the amount is undefined as well and would read as
  // one that the backend left out.
  if (isLoading) return <Shimmer width={48} height={16} borderRadius={4} />;
  // What the backend doesn't tell isn't nothing.
  const shown = amount === undefined ? '–' : amountText(amount);
  return <Text textWithoutTranslation={shown} type="callout" tone={tone} />;
}

interface CancelTicketConfirmationProps {
  step: CancellationState['type'];
  leg: LegInfo;
  /**
   * Its absence alone counts as loading, whatever the step is.
   */
  statusData?: CancelStatusData;
  /**
   * In the error step this is the body of the sheet. Among the charges it takes the place of the
   * explanation while both buttons stay, so the rider can confirm again from there.
   */
  problem?: string;
  onConfirm(): void;
  /**
   * Used by the error step only, where it starts the check again; a cancellation that failed among
   * the charges is repeated with onConfirm.
   */
  onRetry(): void;
  onClose(): void;
}

function Charges(props: CancelTicketConfirmationProps) {
  const { step, leg, statusData, problem, onConfirm, onClose } = props;
  const theme = useTheme();
  const t = useTranslate();
  // Those for several passengers can only be cancelled together.
  const ticketCount = calculateTotalTicketsFromExtraInfo(leg.legExtraInfo);
  // The confirm button is disabled for as long as this holds, so a rider can't agree before the
  // answer about the charges has come. The fare paid is known from the leg and is shown meanwhile.
  const isLoading = !statusData;
  // The finished step counts too, because the sheet stays open while the journey is loaded again.
  // Until it closes, the first button stays busy and the one for keeping the ticket stays
  // disabled.
  const isCancelling = step === 'cancelling' || step === 'cancelled';
  return (
    <SheetFrame
      titleKey={ticketCount > 1 ? texts.CancelTicketsQuestion : texts.CancelTicketQuestion}
      titleArgs={[ticketCount]}
      testID={isLoading ? 'cancel-ticket-checking' : 'cancel-ticket-charges'}
    >
      <View style={theme.style('gap-3 p-4 rounded-2xl bg-page')}>
        <FactRow
          label={t(texts.TicketFarePaid)}
          value={<AmountWithShimmer amount={leg.totalFare?.amount} isLoading={false} />}
        />
        <FactRow
          label={t(texts.TicketCancellationCharges)}
          value={<AmountWithShimmer amount={statusData?.cancellationCharges} isLoading={isLoading} />}
        />
        <Perforation />
        <FactRow
          label={t(texts.TicketRefundDue)}
          value={<AmountWithShimmer amount={statusData?.refundAmount} isLoading={isLoading} tone="success" />}
        />
      </View>
      {problem ? (
        <Text
          role="alert"
          aria-live="assertive"
          textWithoutTranslation={problem}
          type="body-1"
          tone="danger"
        />
      ) : (
        <Text textKey={texts.CancelTicketExplained} type="body-4" tone="muted" />
      )}
      <View style={theme.style('gap-1')}>
        <Button
          type="danger"
          textKey={texts.ConfirmTicketCancellation}
          testID="confirm-cancel-ticket"
          disabled={isLoading}
          isLoading={isCancelling}
          onPress={onConfirm}
        />
        <Button
          type="clear"
          textKey={texts.KeepTicket}
          testID="keep-ticket"
          disabled={isCancelling}
          onPress={onClose}
        />
      </View>
    </SheetFrame>
  );
}

function Step(props: CancelTicketConfirmationProps) {
  const { step, problem, onRetry, onClose } = props;
  if (step === 'error') {
    return (
      <SheetFrame titleKey="Somethingwentwrong" testID="cancel-ticket-error">
        <Text textWithoutTranslation={problem} type="body-2" tone="muted" />
        <Button textKey="Retry" testID="retry-cancel-ticket" onPress={onRetry} />
        <Button type="clear" textKey="Close" testID="keep-ticket" onPress={onClose} />
      </SheetFrame>
    );
  }
  // Steps without a sheet of their own land on the charges, such as 'checking', 'showingCharges'
  // and 'cancelling'. A new step does so too unless it is handled above this line or excluded
  // here.
  if (step !== 'notCancellable' && step !== 'journeyStarted') return <Charges {...props} />;
  return (
    <SheetFrame titleKey={texts.TicketNotCancellable} testID="ticket-not-cancellable">
      <Text
        textKey={
          step === 'journeyStarted' ? texts.TicketJourneyStartedDetail : texts.TicketNotCancellableDetail
        }
        type="body-2"
        tone="muted"
      />
      <Button textKey="GotIt" testID="keep-ticket" onPress={onClose} />
    </SheetFrame>
  );
}

/** What cancelling a ticket costs, or why it can't be done. */
export const CancelTicketConfirmationModal = (props: CancelTicketConfirmationProps) => (
  <ShownSheet stackBehavior="push" onClose={props.onClose}>
    <Step {...props} />
  </ShownSheet>
);
