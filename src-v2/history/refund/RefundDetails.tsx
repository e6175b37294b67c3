/*
 * Shows how far one refund has come: a status pill, where the money goes and how much, a tracker
 * of steps, and a note on what to expect. The hook takes the time format from the store, has
 * refundTimeline derive the steps and reshapes them for StatusTracker. When there are no steps,
 * the row, the tracker and the note all fall away and the pill stands alone in its panel. A
 * failure changes the note and adds a button to contact support.
 */
import { View } from 'react-native';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { createVariantComponent } from '@/config/create-variant-component';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { RefundStatusPill } from '@/payments/refunds/RefundStatusPill';
import { refundTable } from '@/payments/refunds/refund-table';
import { refundTexts as texts } from '@/payments/refunds/refund-texts';
import { StatusTracker, type TrackerStep } from '@/payments/refunds/StatusTracker';
import { Panel } from '../Panel';
import { type RefundTimelineStep, refundTimeline } from './refund-timeline';

type RefundDetailsProps = ScreenProps<'refundDetailsScreen'> & {
  /**
   * Opens help from the header whatever the refund's status, while onContactSupport is offered
   * only after a failure.
   */
  onHelpPress(): void;
  /** Asks support about this very refund. */
  onContactSupport(): void;
};

/**
 * Must have an entry for each state of the timeline, as toTrackerStep looks the tracker's word up
 * here.
 */
const trackerStates = { done: 'complete', failed: 'error', pending: 'pending' } as const;

/**
 * Date and reference are each left out when missing. The !! turns an empty string into false,
 * since React Native doesn't allow strings outside a Text.
 */
const toTrackerStep = ({ state, titleTextKey, dateLabel, rrn }: RefundTimelineStep): TrackerStep => ({
  status: trackerStates[state],
  titleTextKey,
  customContent: (
    <>
      {!!dateLabel && (
        <Text textWithoutTranslation={dateLabel} type="body-4" tone="muted" numberOfLines={1} />
      )}
      {!!rrn && (
        <Text textKey={texts.YourRRNIs} type="body-4" tone="muted">
          <Text selectable textWithoutTranslation={` ${rrn}`} type="body-5" tone="info" />
        </Text>
      )}
    </>
  ),
});

function useRefundDetails({ refundData }: RefundDetailsProps) {
  const format = useAppSelector(state => selectAppConfig(state).flowConfig.defaultTimeFormate);
  // A refund without a status counts as pending here. refundTimeline gets the raw data, but treats
  // a missing status as pending too, so pill and steps agree.
  const { refundStatus: status = 'REFUND_PENDING', refundAmount, currency = 'INR' } = refundData;
  // An amount of zero gets no label, just like a missing one.
  return {
    pill: { status, textKey: refundTable[status].texts.page },
    amountLabel: refundAmount ? amountText(refundAmount, currency) : undefined,
    steps: refundTimeline(refundData, format).map(toTrackerStep),
  };
}

function RefundDetailsBase(props: RefundDetailsProps) {
  const theme = useTheme();
  const { instrumentLabel, onHelpPress } = props;
  const { pill, amountLabel, steps } = useRefundDetails(props);
  // A bank that refused the money has no reference to look for, and time won't bring it.
  const hasFailed = pill.status === 'REFUND_FAILURE';
  const help = onHelpPress && (
    <Button type="link" size="md" textKey="Help" testID="refund_details_help" onPress={onHelpPress} />
  );
  // The flex-1 view stays even without an instrument label, as it pushes the amount to the right
  // edge. The support button hangs on the failure alone, not on the steps.
  return (
    <Screen
      testID="refund_details_screen"
      titleKey={texts.RefundDetailsTitle}
      background="page"
      headerAction={help}
    >
      <Panel>
        <RefundStatusPill testID="refund_details_status" {...pill} />
        {steps.length > 0 && (
          <>
            <View style={theme.style('flex-row items-center gap-3 pb-4 border-b border-line')}>
              <View style={theme.style('flex-1')}>
                {!!instrumentLabel && (
                  <Text textKey={texts.RefundToLabel} type="body-2" tone="muted" numberOfLines={1}>
                    <Text textWithoutTranslation={` ${instrumentLabel}`} type="subhead-3" />
                  </Text>
                )}
              </View>
              <Text textWithoutTranslation={amountLabel} type="title-2" />
            </View>
            <StatusTracker steps={steps} showDividers={false} />
          </>
        )}
      </Panel>
      {steps.length > 0 && (
        <Text
          textKey={hasFailed ? texts.RefundFailedMessage : texts.RefundBankContactNote}
          type="body-4"
          style={theme.style('my-3 p-4 rounded-2xl bg-infoSoft')}
        />
      )}
      {hasFailed && (
        <Button
          textKey={texts.ContactSupport}
          testID="refund_contact_support"
          onPress={props.onContactSupport}
        />
      )}
    </Screen>
  );
}

export const RefundDetails = createVariantComponent({
  name: 'refundDetails',
  variants: { base: RefundDetailsBase },
});
