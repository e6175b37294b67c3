/*
 * Shows the invoice of a pass and saves the same invoice as a document. `PassInvoiceFlow` joins
 * the pass with its formatted amount once and hands that pair to both the card and the PDF
 * builder, so the two agree. The HTML is built only when the rider asks for the download.
 */
import { saveDocument } from '@/app/documents/save-document';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Text } from '@/design/text/Text';
import { getTranslationString as t } from '@/i18n/translate';
import { amountText } from '@/payments/amount-text';
import { ArnInfoContent } from '@/payments/refunds/ArnInfoContent';
import { RideIdRow } from '../RideIdRow';
import { AmountRow } from '../receipt/AmountRow';
import { Invoice, InvoiceCard } from './Invoice';
import type { PassInvoiceData } from './invoice-params';
import { invoiceTexts as texts } from './invoice-texts';
import { getISTWithFormat, receiptName, receiptPdf } from './receipt-pdfs';

const dayOf = (time: string) => getISTWithFormat(time, 'D MMM YYYY');

/**
 * Shared by the card and the PDF. It is a function, so the labels are translated at each call and
 * not once on import. The card uses the labels as React keys, so they must differ from each other.
 */
const factsOf = ({ passCode, startDate, endDate, status }: PassInvoiceData) =>
  [
    [t(texts.InvoicePassCode), passCode],
    [t(texts.InvoicePassValidity), `${dayOf(startDate)} – ${dayOf(endDate)}`],
    [t(texts.InvoicePassStatus), status],
  ] as const;

interface PassInvoice {
  pass: PassInvoiceData;
  finalAmount: string;
}

/**
 * The title uses `||`, so an empty pass name falls back to the code too, as on the card. The list
 * of sections is empty, because all rows of a pass are plain facts.
 */
const passReceiptPdf = ({ pass, finalAmount }: PassInvoice) =>
  receiptPdf({
    title: pass.passName || pass.passCode,
    finalAmount,
    facts: [
      [t(texts.InvoiceDate), getISTWithFormat(pass.createdAt, 'D MMM YYYY, h:mma')],
      [t(texts.InvoicePassId), pass.id],
      ...factsOf(pass),
      ['ARN', pass.arn],
    ],
    sections: [],
  });

/**
 * The `!!` before the ARN matters: an empty string would otherwise be rendered as bare text
 * outside a `Text`, which React Native doesn't allow.
 */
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

export function PassInvoiceFlow({ passData: pass }: { passData: PassInvoiceData }) {
  const currency = useAppSelector(state => selectAppConfig(state).textConfig.currencySymbol);
  const invoice = { pass, finalAmount: amountText(pass.amount, currency) };
  return (
    <Invoice
      onDownload={() =>
        saveDocument(
          { html: passReceiptPdf(invoice) },
          receiptName(`Pass_Invoice_${pass.id}`, pass.createdAt),
        )
      }
    >
      <PassInvoiceCard {...invoice} />
    </Invoice>
  );
}
