/*
 * Shows the invoice of a pass and saves it as a PDF. The pass arrives whole in the props, so
 * nothing is loaded here and there is no waiting state. The card and the PDF are built from the
 * same pass and the same formatted amount, and share the rows from factsOf. Invoice gets no
 * onEmail, so its button saves without asking.
 */
import { saveDocument } from '@/app/documents/save-document';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Text } from '@/design/text/Text';
import { amountText } from '@/i18n/formats/money';
import { getTranslationString as t } from '@/i18n/translate';
import { ArnInfoContent } from '@/payments/refunds/ArnInfoContent';
import { formatDateToYYYYMMDD, formatPassTimeForFilename } from '@/transit/passes/pass-dates';
import { mkPassReceiptProps, passStatusKeys } from '@/transit/passes/pass-display';
import { RideIdRow } from '../RideIdRow';
import { AmountRow } from '../receipt/AmountRow';
import { Invoice, InvoiceCard } from './Invoice';
import type { PassInvoiceData } from './invoice-params';
import { invoiceTexts as texts } from './invoice-texts';
import { receiptPdf, receiptTime } from './receipt-pdfs';

/**
 * Label and value pairs, already translated. The plain translation function is used because the
 * PDF is put together in a press handler, where a hook couldn't be called.
 */
function factsOf(pass: PassInvoiceData) {
  const { passCode, validityPeriod, status } = mkPassReceiptProps(pass);
  return [
    [t(texts.InvoicePassCode), passCode],
    [t(texts.InvoicePassValidity), validityPeriod],
    [t(texts.InvoicePassStatus), t(passStatusKeys[status])],
  ] as const;
}

interface PassInvoice {
  pass: PassInvoiceData;
  finalAmount: string;
}

/**
 * The title falls back to the pass code when the name is missing or empty, as it does on the card.
 * The ARN is the last fact here, while the card shows it through ArnInfoContent.
 */
const passReceiptPdf = ({ pass, finalAmount }: PassInvoice) =>
  receiptPdf({
    title: pass.passName || pass.passCode,
    finalAmount,
    facts: [
      [t(texts.InvoiceDate), receiptTime(pass.createdAt, 'D MMM YYYY, h:mma')],
      [t(texts.InvoicePassId), pass.id],
      ...factsOf(pass),
      ['ARN', pass.arn],
    ],
    sections: [],
  });

const PassInvoiceCard = ({ pass, finalAmount }: PassInvoice) => (
  <InvoiceCard finalAmount={finalAmount} endTime={pass.createdAt}>
    <Text textWithoutTranslation={pass.passName || pass.passCode} type="callout" />
    <RideIdRow id={pass.id} labelKey={texts.InvoicePassId} testID="pass_invoice_copy_id" />
    {factsOf(pass).map(([label, value]) => (
      <AmountRow key={label} label={label} value={value} />
    ))}
    {!!pass.arn && <ArnInfoContent arn={pass.arn} />}
  </InvoiceCard>
);

/**
 * The file name joins the pass id with the date and time of creation, so two different passes
 * don't end up with the same name.
 */
export function PassInvoiceFlow({ passData: pass }: { passData: PassInvoiceData }) {
  // The currency symbol comes from the app's config; only the amount is taken from the pass.
  const currency = useAppSelector(state => selectAppConfig(state).textConfig.currencySymbol);
  const invoice = { pass, finalAmount: amountText(pass.amount, currency) };
  return (
    <Invoice
      onDownload={() =>
        saveDocument(
          { html: passReceiptPdf(invoice) },
          `Pass_Invoice_${pass.id}_${formatDateToYYYYMMDD(pass.createdAt)}_${formatPassTimeForFilename(pass.createdAt)}`,
        )
      }
    >
      <PassInvoiceCard {...invoice} />
    </Invoice>
  );
}
