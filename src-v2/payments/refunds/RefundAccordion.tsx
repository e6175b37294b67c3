/*
 * Draws one refund as a pressable header and a body with its timeline. Neither part keeps the open
 * state: the caller passes it to the header and renders the body when it wants it shown. The body
 * turns the refund's status into a list of steps for the tracker, and a credited refund with a
 * bank reference carries that reference inside its last step.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { capitalized } from '@/i18n/formats/capitalized';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { ArnInfoContent } from './ArnInfoContent';
import type { RefundItem } from './refund-data';
import { getStatusDisplayTextKey, type UnifiedRefundStatus } from './refund-table';
import { refundTexts as texts } from './refund-texts';
import { StatusTracker, type TrackerStep } from './StatusTracker';

const SHOWN_ID_LENGTH = 8;

interface RefundProps {
  refund: RefundItem;
  currency?: string;
}

/**
 * Compares with undefined, so an amount of 0 is still formatted and only a missing one gives an
 * empty text.
 */
const amountOf = ({ refund, currency }: RefundProps) =>
  refund.amount === undefined ? '' : amountText(refund.amount, currency);

/** Which ticket of a journey the money comes back for. */
export const RefundedLeg = ({ legTravelMode, legOrder = 0 }: RefundItem) =>
  legTravelMode && (
    <Text
      textKey={texts.RefundOfLeg}
      args={[capitalized(legTravelMode.toLowerCase()), legOrder + 1]}
      type="body-6"
      tone="muted"
      numberOfLines={2}
    />
  );

/**
 * The whole row is the button, and the chevron makes a half turn while open. The amount's text is
 * rendered even when it is empty.
 */
export function RefundAccordionHeader(props: RefundProps & { isExpanded: boolean; onToggle(): void }) {
  const theme = useTheme();
  const { refund, isExpanded, onToggle } = props;
  return (
    <Pressable
      testID="refund-accordion-header"
      eventName="refund-accordion-header"
      eventProps={{ id: refund.id }}
      accessibilityRole="button"
      aria-expanded={isExpanded}
      onPress={onToggle}
      style={theme.style('flex-row items-center gap-2 min-h-14 py-2')}
    >
      <View style={theme.style('flex-1')}>
        <RefundedLeg {...refund} />
        <Text textWithoutTranslation={amountOf(props)} type="callout" />
      </View>
      <Text textKey={getStatusDisplayTextKey(refund.status)} type="body" tone="muted" />
      <View style={isExpanded && { transform: [{ rotate: '180deg' }] }}>
        <LineIcon name="chevron-down" size={18} color={theme.muted} />
      </View>
    </Pressable>
  );
}

/**
 * A refund without a status is treated as pending, so it gets one active step and two still to
 * come. A status that isn't eligible gives an empty list, and the tracker then draws no rows.
 */
function stepsOf(props: RefundProps): TrackerStep[] {
  const { status = 'REFUND_PENDING', arn, completedAt } = props.refund;
  type Key = TrackerStep['titleTextKey'];
  // Each step gets the formatted amount as its description argument, even one without a
  // description, because the tracker reads the arguments only together with a description key.
  const step = (state: TrackerStep['status'], titleTextKey: Key, descriptionTextKey?: Key): TrackerStep => ({
    status: state,
    titleTextKey,
    descriptionTextKey,
    descriptionArgs: [amountOf(props)],
  });
  const asked = step('complete', texts.RefundPending);
  const initiated = step('complete', texts.RefundInitiated);
  const toCome = (title: Key) => step('pending', title, texts.Pending);
  // Without a reference the custom content is false, which React draws as nothing, so the credited
  // step keeps just its title and description.
  const credited = {
    ...step('complete', texts.RefundCreditedToYourAccount, texts.RefundCompletedMessage),
    customContent: !!arn && <ArnInfoContent arn={arn} completedAt={completedAt} />,
  };
  // The record type demands an entry for each unified status, so a new status won't compile until
  // its steps are given here. In each list the finished steps come first: under manual review the
  // request is complete, the initiation is active and the success is pending.
  const steps: Record<UnifiedRefundStatus, TrackerStep[]> = {
    REFUND_PENDING: [
      step('active', texts.RefundPending, texts.YourRefundWillBeInitiatedSoon),
      toCome(texts.RefundInitiated),
      toCome(texts.RefundSuccess),
    ],
    MANUAL_REVIEW: [
      asked,
      step('active', texts.RefundInitiated, texts.YourRefundIsUnderProcess),
      toCome(texts.RefundSuccess),
    ],
    REFUND_SUCCESS: [asked, initiated, credited],
    REFUND_FAILURE: [asked, initiated, step('error', texts.RefundFailed, texts.RefundFailedMessage)],
    NOT_ELIGIBLE: [],
  };
  return steps[status];
}

export function RefundAccordionContent(props: RefundProps) {
  const t = useTranslate();
  const { id } = props.refund;
  // An id of 10 characters shows its first 8 and three dots, while one of exactly 8 is shown
  // whole. The label is left out for an empty id, which the status modal passes when a record has
  // totals but no single refund.
  const shownId = id.length > SHOWN_ID_LENGTH ? `${id.slice(0, SHOWN_ID_LENGTH)}...` : id;
  return (
    <View style={{ gap: 4, paddingBottom: 16 }}>
      {!!id && (
        <Text textKey={texts.RefundIdLabel} args={[t(texts.RefundId)]} type="body-4" tone="muted">
          {` #${shownId}`}
        </Text>
      )}
      <StatusTracker steps={stepsOf(props)} showDividers={false} />
    </View>
  );
}
