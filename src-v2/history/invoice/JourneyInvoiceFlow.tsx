/*
 * Shows the invoice of a journey made of several legs and saves it as a PDF. The journey is looked
 * up by its id, and MissingInvoice fills the screen until there is data. One invoice object is
 * then built from the legs and given to both the card and the PDF, so the two agree on the total
 * and the legs. Invoice gets no onEmail, so its button saves without asking.
 */
import { View } from 'react-native';
import { saveDocument } from '@/app/documents/save-document';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { usePastJourney } from '@/ride/after/use-past-trip';
import { getPriceOrCurrencyForJourney } from '@/transit/journey/journey-prices';
import { pastRideTexts } from '../details/details-texts';
import { buildJourneyLegsData, type JourneyInvoiceLeg } from '../journey-legs';
import { RideIdRow } from '../RideIdRow';
import { AmountRow } from '../receipt/AmountRow';
import { Invoice, InvoiceCard, MissingInvoice } from './Invoice';
import { type JourneyInvoice, multimodalReceiptPdf, receiptName } from './receipt-pdfs';

/**
 * One stop on a vertical timeline. The line under the dot takes up the rest of the row's height,
 * and the bottom padding of the text column is part of that height, so the line bridges the gap to
 * the next leg. The last leg has neither line nor padding.
 */
function JourneyLegCard({ leg, isLast }: { leg: JourneyInvoiceLeg; isLast: boolean }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row gap-3')}>
      <View style={theme.style('items-center pt-2')}>
        <View style={theme.style('w-2.5 h-2.5 rounded-full bg-text')} />
        {!isLast && <View style={theme.style('flex-1 w-0.5 mt-1 bg-line')} />}
      </View>
      <View style={theme.style('flex-1 gap-1', !isLast && 'pb-5')}>
        <View style={theme.style('flex-row justify-between gap-3')}>
          <Text textWithoutTranslation={leg.mode} type="callout" />
          <Text textWithoutTranslation={leg.fare} type="callout" />
        </View>
        <Text textWithoutTranslation={leg.sourceAddress} type="body" tone="muted" numberOfLines={2} />
        <Text textWithoutTranslation={leg.destinationAddress} type="body" numberOfLines={2} />
        {leg.details.length > 0 && (
          <View style={theme.style('gap-1 mt-1 pt-2 border-t border-fill')}>
            {leg.details.map(detail => (
              <AmountRow key={detail.label} {...detail} />
            ))}
          </View>
        )}
      </View>
    </View>
  );
}

/**
 * endTime is added to the invoice's own fields because only the card is given it, not the PDF. The
 * last leg is found by identity, which holds because both sides come from the same array.
 */
const MultimodalInvoiceCard = ({
  journeyId,
  finalAmount,
  legs,
  endTime,
}: JourneyInvoice & { endTime?: string }) => (
  <InvoiceCard finalAmount={finalAmount} endTime={endTime}>
    <RideIdRow id={journeyId} testID="journey_invoice_copy_journey_id" />
    <Text textKey={pastRideTexts.JourneyDetails} type="body-1" tone="muted" accessibilityRole="header" />
    <View>
      {legs.map(leg => (
        <JourneyLegCard key={leg.order} leg={leg} isLast={leg === legs.at(-1)} />
      ))}
    </View>
  </InvoiceCard>
);

export function JourneyInvoiceFlow({ journeyId }: { journeyId: string }) {
  const query = usePastJourney(journeyId);
  // Everything below relies on loaded data, so this return has to stay ahead of it.
  if (!query.data) return <MissingInvoice query={query} />;
  const { legs, endTime } = query.data;
  const { price, currency } = getPriceOrCurrencyForJourney(legs);
  // With an empty list of legs, startTime is undefined instead of an error being thrown, and
  // receiptName is then called with undefined.
  const invoice = {
    journeyId,
    startTime: legs[0]?.startTime,
    finalAmount: amountText(Number(price), currency),
    legs: buildJourneyLegsData(legs),
  };
  return (
    <Invoice
      onDownload={() =>
        saveDocument(
          { html: multimodalReceiptPdf(invoice) },
          receiptName('Journey_Invoice', invoice.startTime),
        )
      }
    >
      <MultimodalInvoiceCard {...invoice} endTime={endTime} />
    </Invoice>
  );
}
