import { useState } from 'react';
import { View } from 'react-native';
import { AnimatedModal } from '@/design/modal/AnimatedModal';
import { ModalFrame } from '@/design/modal/ModalFrame';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { RefundAccordionContent, RefundAccordionHeader } from './RefundAccordion';
import { RefundStatusPill } from './RefundStatusPill';
import type { RefundData } from './refund-data';
import { getStatusDisplayTextKey } from './refund-table';
import { refundTexts } from './refund-texts';

function Refunds({ data }: { data: RefundData }) {
  const theme = useTheme();
  const { refundDetails, currency } = data;
  const [expanded, setExpanded] = useState<number | undefined>(0);
  if (refundDetails.length <= 1) {
    const whole = { ...data, id: '', amount: data.refundAmount, status: data.refundStatus };
    return <RefundAccordionContent refund={refundDetails[0] ?? whole} currency={currency} />;
  }
  return refundDetails.map((refund, i) => (
    <View key={`${refund.id}-${refund.legId}`} style={theme.style('px-4 rounded-2xl border border-line')}>
      <RefundAccordionHeader
        refund={refund}
        currency={currency}
        isExpanded={i === expanded}
        onToggle={() => setExpanded(i === expanded ? undefined : i)}
      />
      {i === expanded && <RefundAccordionContent refund={refund} currency={currency} />}
    </View>
  ));
}

interface RefundStatusModalProps {
  isVisible: boolean;
  refundData?: RefundData;
  closeModal(): void;
}

/** Where the refunds of a ride, a deposit, a pass or a journey stand. `useRefundModal` gives its properties. */
export function RefundStatusModal({ isVisible, refundData: data, closeModal }: RefundStatusModalProps) {
  const theme = useTheme();
  return (
    <AnimatedModal visible={isVisible} onClose={closeModal} allowCloseOnBackdropPress showCloseButton>
      {data && (
        <ModalFrame testID="refund-sheet" titleKey={refundTexts.RefundStatusTitle}>
          <View style={theme.style('flex-row items-center justify-between gap-3')}>
            {!!data.refundAmount && (
              <Text textWithoutTranslation={amountText(data.refundAmount, data.currency)} type="title" />
            )}
            {data.refundStatus && (
              <RefundStatusPill
                testID="refund-sheet-status"
                status={data.refundStatus}
                textKey={getStatusDisplayTextKey(data.refundStatus)}
              />
            )}
          </View>
          <Refunds key={data.entityId} data={data} />
        </ModalFrame>
      )}
    </AnimatedModal>
  );
}
