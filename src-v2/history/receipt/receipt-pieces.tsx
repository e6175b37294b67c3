/*
 * Holds the parts of a receipt that deal with refunds: a selector between the original and the
 * adjusted document, a summary of the changed total, and a notice on the refund's progress. Each
 * is written as a plain component and exported through inDocumentFormat, which draws it or nothing
 * depending on the configured invoice format. The sums and the kind of notice arrive ready from a
 * ReceiptView, so the code here formats amounts but doesn't calculate them.
 */
import { type ComponentType, useState } from 'react';
import { View } from 'react-native';
import { createVariantComponent } from '@/config/create-variant-component';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { CHECK_CIRCLE, RefundStatusPill } from '@/payments/refunds/RefundStatusPill';
import { AmountRow } from './AmountRow';
import { type ReceiptMode, type ReceiptView, usesDocumentInvoiceFormat } from './receipt-view';

export const receiptTexts = defineTexts({
  OriginalInvoice: 'Original invoice',
  AdjustedInvoice: 'Adjusted invoice',
  OriginalReceipt: 'Original receipt',
  AdjustedReceipt: 'Adjusted receipt',
  InvoiceType: 'Invoice type',
  ReceiptType: 'Receipt type',
  PreviousTotal: 'Previous total',
  Refund: 'Refund',
  NewTotal: 'New total',
  AdjustedFareSpoken: 'Previous total {0}, refund {1}, new total {2}',
  RefundInitiatedWithAmount: '{0} refund initiated',
  RefundedWithAmount: '{0} refunded',
});

/**
 * Changes the wording alone: the same modes are offered for both.
 */
type DocumentLabel = 'INVOICE' | 'RECEIPT';

/**
 * Any mode other than 'ADJUSTED' reads as the original. 'ADJUSTED' with 'RECEIPT' gives "Adjusted
 * receipt".
 */
export function receiptModeTextKey(mode: ReceiptMode, label: DocumentLabel) {
  if (label === 'INVOICE')
    return mode === 'ADJUSTED' ? receiptTexts.AdjustedInvoice : receiptTexts.OriginalInvoice;
  return mode === 'ADJUSTED' ? receiptTexts.AdjustedReceipt : receiptTexts.OriginalReceipt;
}

interface ModeSelectorProps {
  modes: readonly ReceiptMode[];
  /**
   * Held by the parent; the selector itself remembers just whether it is open.
   */
  selected: ReceiptMode;
  onSelect(mode: ReceiptMode): void;
  label: DocumentLabel;
}

function ModeSelector({ modes, selected, onSelect, label }: ModeSelectorProps) {
  const t = useTranslate();
  const theme = useTheme();
  const [isOpen, setIsOpen] = useState(false);
  // With fewer than two modes there is nothing to choose. This return must stay below the hooks,
  // because the number of modes can change between renders and the order of hooks can't.
  if (modes.length < 2) return null;
  const name = t(label === 'INVOICE' ? receiptTexts.InvoiceType : receiptTexts.ReceiptType);
  return (
    <View style={theme.style('self-start gap-2')}>
      <Pressable
        testID="receipt_mode_selector"
        eventName="receipt_mode_selector"
        accessibilityRole="button"
        accessibilityLabel={`${name}: ${t(receiptModeTextKey(selected, label))}`}
        aria-expanded={isOpen}
        onPress={() => setIsOpen(!isOpen)}
        style={theme.style(
          'flex-row items-center gap-2 h-11 px-4 rounded-full bg-surface border border-line',
        )}
      >
        <Text textKey={receiptModeTextKey(selected, label)} type="body-1" />
        <LineIcon name="chevron-down" size={16} />
      </Pressable>
      {isOpen && (
        <View
          accessibilityRole="radiogroup"
          aria-label={name}
          style={theme.style('rounded-2xl bg-surface border border-line')}
        >
          {modes.map(mode => (
            <Pressable
              key={mode}
              testID={`receipt_mode_${mode}`}
              eventName="receipt_mode_option"
              accessibilityRole="radio"
              aria-checked={mode === selected}
              onPress={() => {
                // The options close on any press, also on the mode already selected, for which
                // onSelect is called again.
                setIsOpen(false);
                onSelect(mode);
              }}
              style={theme.style('justify-center h-11 px-4')}
            >
              <Text
                textKey={receiptModeTextKey(mode, label)}
                type={mode === selected ? 'body-700' : 'body'}
              />
            </Pressable>
          ))}
        </View>
      )}
    </View>
  );
}

type SummaryProps = Pick<ReceiptView, 'previousTotal' | 'refundTotal' | 'newTotal' | 'currency'> & {
  /**
   * Lets the parent hide the summary while still passing its sums.
   */
  visible: boolean;
};

function FareSummary({ visible, previousTotal, refundTotal, newTotal, currency }: SummaryProps) {
  const t = useTranslate();
  const theme = useTheme();
  if (!visible) return null;
  const money = (amount: number) => amountText(amount, currency);
  // Formatted once and used twice, so the spoken sentence and the rows can't differ. A previous
  // total of 30, a refund of 8 and a new total of 22 give 30, "- 8" and 22, each in the ride's
  // currency. The refund comes in as a positive number and gets its minus here.
  const [previous, refund, total] = [money(previousTotal), `- ${money(refundTotal)}`, money(newTotal)];
  return (
    <View
      accessible
      role="group"
      accessibilityLabel={t(receiptTexts.AdjustedFareSpoken, [previous, refund, total])}
      testID="adjusted-fare"
      style={theme.style('gap-2 pt-3 border-t border-line')}
    >
      <AmountRow label={t(receiptTexts.PreviousTotal)} value={previous} />
      <AmountRow label={t(receiptTexts.Refund)} value={refund} tone="success" />
      <AmountRow label={t(receiptTexts.NewTotal)} value={total} />
    </View>
  );
}

interface NoticeProps {
  kind: ReceiptView['noticeKind'];
  /**
   * The refunded sum as a positive number; zero or less hides the notice.
   */
  amount: number;
  currency: string;
  /**
   * Left out, it means the chip.
   */
  layout?: 'inline' | 'chip';
  /**
   * Takes effect on the chip alone, since the inline form can't be pressed.
   */
  onPress?(): void;
}

function Notice({ kind, amount, currency, layout, onPress }: NoticeProps) {
  const theme = useTheme();
  // Without a kind there is no refund to report.
  if (!kind || amount <= 0) return null;
  // Any kind other than 'REFUNDED' is worded as initiated and gives the chip its pending status.
  const isDone = kind === 'REFUNDED';
  const text = {
    textKey: isDone ? receiptTexts.RefundedWithAmount : receiptTexts.RefundInitiatedWithAmount,
    args: [amountText(amount, currency)],
  };
  // Compared with 'inline' rather than 'chip', so that an absent layout also ends up here.
  if (layout !== 'inline')
    return (
      <RefundStatusPill
        {...text}
        testID="refund_notice_chip"
        status={isDone ? 'REFUND_SUCCESS' : 'REFUND_PENDING'}
        onPress={onPress}
      />
    );
  return (
    <View style={theme.style('flex-row items-center justify-end gap-1')}>
      <Text {...text} type="body-5" tone="success" />
      <LineIcon name={CHECK_CIRCLE} size={14} color={theme.success} />
    </View>
  );
}

/** Shows only in editions whose invoices are tax documents. */
const inDocumentFormat = <Props extends object>(name: string, documentInvoice: ComponentType<Props>) =>
  createVariantComponent<Props, 'classic' | 'documentInvoice'>({
    name,
    variants: { classic: () => null, documentInvoice },
    // Decided by the flow config and not by the caller. The classic variant renders null and is
    // the fallback too, so screens can place these parts without checking the format themselves.
    select: ({ flowConfig }) =>
      usesDocumentInvoiceFormat(flowConfig.invoiceFormat) ? 'documentInvoice' : 'classic',
    fallback: 'classic',
  });

/**
 * Screens use these wrapped forms. The bare components are not exported, as they would show in
 * every edition.
 */
export const ReceiptModeSelector = inDocumentFormat('receipt.modeSelector', ModeSelector);
export const AdjustedFareSummary = inDocumentFormat('receipt.adjustedFareSummary', FareSummary);
export const RefundNoticeChip = inDocumentFormat('receipt.refundNoticeChip', Notice);
