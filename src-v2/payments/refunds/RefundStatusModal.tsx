/*
 * Shows the refunds of one record in a modal sheet. Several refunds become a list of accordions
 * with at most one open; one or none becomes a single view, filled from the record's totals where
 * the refund itself lacks a value. Both ways end in the same body, whose button closes the sheet
 * and opens the details screen for that refund alone.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { Button } from '@/design/button/Button';
import { AnimatedModal } from '@/design/modal/AnimatedModal';
import { ModalFrame } from '@/design/modal/ModalFrame';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { RefundAccordionContent, RefundAccordionHeader, RefundedLeg } from './RefundAccordion';
import { RefundStatusPill } from './RefundStatusPill';
import { type RefundData, type RefundItem, wholeOf } from './refund-data';
import { getStatusDisplayTextKey } from './refund-table';
import { refundTexts } from './refund-texts';

interface RefundProps {
  data: RefundData;
  refund: RefundItem;
  closeModal(): void;
}

function Refund({ data, refund, closeModal }: RefundProps) {
  const openDetails = () => {
    // The sheet is closed before the navigation, so that it isn't left open over the details
    // screen.
    closeModal();
    // The details screen expects a whole record, so the refund is wrapped in one that keeps the
    // entity and currency and lists only this refund.
    navigate('refundDetailsScreen', { refundData: wholeOf(refund, data) });
  };
  // A refund that the rider isn't eligible for has no steps to follow.
  if (refund.status === 'NOT_ELIGIBLE') return null;
  return (
    <View>
      <RefundAccordionContent refund={refund} currency={data.currency} />
      <Button
        testID="open-refund-details"
        type="secondary"
        size="md"
        textKey={refundTexts.RefundDetailsTitle}
        onPress={openDetails}
      />
    </View>
  );
}

function Refunds({ data, refunds, closeModal }: Omit<RefundProps, 'refund'> & { refunds: RefundItem[] }) {
  const theme = useTheme();
  // Holds the index of the open refund, or undefined when all are folded. It starts at 0, the
  // newest, as the record's list is in that order. With 0 open, a press on header 1 moves the
  // opening to 1, and a second press there folds it.
  const [expanded, setExpanded] = useState<number | undefined>(0);
  // The key joins the refund's id with its leg's id, so refunds of different legs stay apart even
  // if their ids are equal or empty.
  return refunds.map((refund, i) => (
    <View
      key={`${refund.id}-${refund.legId}`}
      style={theme.style('px-4 rounded-2xl border border-line', i === expanded && 'pb-4')}
    >
      <RefundAccordionHeader
        refund={refund}
        currency={data.currency}
        isExpanded={i === expanded}
        onToggle={() => setExpanded(i === expanded ? undefined : i)}
      />
      {i === expanded && <Refund data={data} refund={refund} closeModal={closeModal} />}
    </View>
  ));
}

interface RefundStatusModalProps {
  isVisible: boolean;
  /**
   * May be undefined: the modal can then be mounted, but it has no content.
   */
  refundData?: RefundData;
  closeModal(): void;
}

/** The one refund of a record, above where it stands. */
function OnlyRefund(props: RefundProps) {
  const theme = useTheme();
  // An amount of 0 or none shows no title, and a missing status shows no pill.
  const { amount, status } = props.refund;
  return (
    <>
      <View style={theme.style('flex-row items-center justify-between gap-3')}>
        <View style={theme.style('shrink')}>
          <RefundedLeg {...props.refund} />
          {!!amount && <Text textWithoutTranslation={amountText(amount, props.data.currency)} type="title" />}
        </View>
        {status && (
          <RefundStatusPill
            testID="refund-sheet-status"
            status={status}
            textKey={getStatusDisplayTextKey(status)}
          />
        )}
      </View>
      <Refund {...props} />
    </>
  );
}

/**
 * Where the refunds of a ride, a deposit, a pass or a journey stand. `useRefundModal` gives its properties.
 */
export function RefundStatusModal({ isVisible, refundData: data, closeModal }: RefundStatusModalProps) {
  // The empty object lets the hidden modal render without a record; the refund list is then empty
  // too.
  const { refundDetails = [], refundAmount: amount, refundStatus: status } = data ?? {};
  const [first] = refundDetails;
  // The order of the spreads matters: the record comes first, then an empty id, then the refund,
  // whose own keys win. Amount and status are set last, because a refund's missing value should
  // fall back to the total. A deposit of 500 in refund has an empty list, so this becomes a refund
  // with an empty id, the amount 500 and the record's status. An amount of 0 also falls back, but
  // only a missing status does.
  const only = {
    ...data,
    id: '',
    ...first,
    amount: first?.amount || amount,
    status: first?.status ?? status,
  };
  // The list is keyed by the record's entity, so another record starts again with its first refund
  // open instead of keeping the old index.
  return (
    <AnimatedModal visible={isVisible} onClose={closeModal} allowCloseOnBackdropPress showCloseButton>
      {data && (
        <ModalFrame testID="refund-sheet" titleKey={refundTexts.RefundStatusTitle}>
          {refundDetails.length > 1 ? (
            <Refunds key={data.entityId} data={data} refunds={[...refundDetails]} closeModal={closeModal} />
          ) : (
            <OnlyRefund data={data} refund={only} closeModal={closeModal} />
          )}
        </ModalFrame>
      )}
    </AnimatedModal>
  );
}
