/*
 * Lays out the receipts of rides and journeys as documents and names their files. `rideReceiptPdf`
 * and `multimodalReceiptPdf` turn their invoices into facts and sections, and `receiptPdf` adds
 * the title, the logo, the issuer and the rider before `receiptFrame` draws it. Totals are taken
 * as they come and not worked out here. Texts, configuration and profile are read at the call, so
 * a document keeps the language and the rider of that moment.
 */
import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import type { LocationAPIEntity } from '@/api/entities/places/places';
import { html } from '@/app/documents/html';
import { type ReceiptRow, receiptFrame, receiptRows, receiptSection } from '@/app/documents/receipt-frame';
import { fullNameOf } from '@/app/rider/full-name';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { cityOffsetMs } from '@/app/time/city-clock';
import { selectAppConfig } from '@/config/selectors';
import type { TextKey } from '@/i18n/english';
import { formatDateTime } from '@/i18n/formats/dates';
import { getTranslationString as t } from '@/i18n/translate';
import { formatRefundTimestamp } from '@/payments/refunds/refund-times';
import { getPlaceAddress, getPlaceArea } from '@/places/addresses/location-transforms';
import { pastRideTexts } from '../details/details-texts';
import type { JourneyInvoiceLeg } from '../journey-legs';
import { receiptModeTextKey, receiptTexts } from '../receipt/receipt-pieces';
import type { FerroxInvoiceData } from './ferrox-invoice-data';
import { invoiceTexts as texts } from './invoice-texts';
import { type RideInvoice, rateText } from './ride-invoice';

// `getISTWithFormat` needs `dayjs.utc`, which doesn't exist until this has run.
dayjs.extend(utc);

/**
 * For the names of files, which are the same in all languages: by the city's clocks, in a pattern of `dayjs`.
 */
const getISTWithFormat = (time: string | undefined, pattern: string) =>
  time && dayjs(time).isValid()
    ? dayjs
        .utc(Date.parse(time) + cityOffsetMs(Date.parse(time)))
        .locale('en')
        .format(pattern)
    : '';

/** A time on a receipt, as the rider writes it. English follows the pattern. */
export const receiptTime = (time: string | undefined, pattern: string) =>
  time ? formatDateTime(time, pattern) : '';

/** "Invoice_20260503_0807": year, day and month, then the time. */
export const receiptName = (prefix: string, time?: string) =>
  `${prefix}_${getISTWithFormat(time, 'YYYYDDMM')}_${getISTWithFormat(time, 'HHmm')}`;

/**
 * What differs between a ride's and a journey's receipt; `receiptPdf` fills in the rest.
 */
type Content = Pick<Parameters<typeof receiptFrame>[0], 'facts' | 'sections'> & {
  /**
   * Left out or undefined, it becomes the general invoice title. `rideReceiptPdf` counts on that
   * and passes undefined.
   */
  title?: string;
  totalKey?: TextKey;
  /**
   * Already written with its currency, so it is printed as it stands.
   */
  finalAmount: string;
};

/** A receipt of the running edition for the signed-in rider. */
export function receiptPdf({
  title = t(texts.InvoiceTitle),
  totalKey = texts.TotalPaid,
  facts,
  sections,
  finalAmount,
}: Content) {
  // Read straight from the store rather than through hooks, so a receipt can be built outside a
  // component. The configuration and the profile come from one snapshot.
  const state = store.getState();
  const { assets, textConfig } = selectAppConfig(state);
  const userName = fullNameOf(selectUserProfile(state));
  return receiptFrame({
    title,
    appLogoImage: assets.appLogoB64,
    issuer: textConfig.appReadableName,
    facts: [[t(texts.InvoiceRider), userName], ...facts],
    sections,
    total: [t(totalKey), finalAmount],
    footnote: t(texts.InvoiceFootnote, [textConfig.appReadableName]),
  });
}

/**
 * Gives the table of items and, below it, the further charges with the total including VAT.
 */
function taxTable({ tableRows, summary }: FerroxInvoiceData, money: RideInvoice['money']) {
  // The tax data holds its amounts as plain numerals. `money` writes them in the ride's currency
  // and the rider's language, so a 5.50 reads "€5,50" in Dutch, like the final amount.
  const written = (amount: string) => money(Number(amount));
  // Headings and cells match by position alone, so a column has to be added or moved in both
  // lists.
  const headings = [
    texts.InvoiceItem,
    texts.InvoiceNet,
    texts.InvoiceVatRate,
    texts.InvoiceVat,
    texts.InvoiceRowTotal,
  ];
  const cells = tableRows.map(row => [
    row.description,
    written(row.amountWithoutVat),
    `${rateText(row.vatRate)}%`,
    written(row.vatAmount),
    written(row.total),
  ]);
  return [
    html`<table>
      <tr>${headings.map(key => html`<th>${t(key)}</th>`)}</tr>
      ${cells.map(row => html`<tr>${row.map(cell => html`<td>${cell}</td>`)}</tr>`)}
    </table>`,
    receiptRows([
      ...summary.additionalCharges.map(({ label, amount }): ReceiptRow => [label, written(amount)]),
      [t(texts.TotalIncludingVat), written(summary.totalIncludingVat)],
    ]),
  ];
}

/**
 * The set drops an address that equals its area, so "Broadway" isn't written twice, and the filter
 * drops an empty part. A missing place gives undefined.
 */
const formatLocation = (place?: LocationAPIEntity) =>
  place && [...new Set([getPlaceArea(place), getPlaceAddress(place)])].filter(Boolean).join(', ');

/**
 * Prints what `rideInvoiceOf` has gathered. Whether there is `taxData` decides the layout: with it
 * come the tax table and, on an adjusted document, a section for the refund; without it the rows
 * tell everything, refunds included.
 */
export function rideReceiptPdf({ booking, ride, view, money, rows, taxData, ...invoice }: RideInvoice) {
  const { contents } = booking.bookingDetails;
  const fare = taxData
    ? taxTable(taxData, money)
    : receiptRows(rows.map(({ key, amountText }) => [key, amountText]));
  // The way from the old total to the new: 200 before and 175 refunded explain a new total of 25.
  // Where the one invoice lists refunds among its rows, this isn't printed, or they would be told
  // twice.
  const adjustment = receiptRows([
    [t(receiptTexts.PreviousTotal), money(view.previousTotal)],
    [t(receiptTexts.Refund), `- ${money(view.refundTotal)}`],
  ]);
  // A document with refunds exists as an original and as an adjusted one, so its title has to tell
  // which it is.
  return receiptPdf({
    title: taxData && view.hasRefunds ? t(receiptModeTextKey(view.mode, 'INVOICE')) : undefined,
    totalKey: invoice.totalKey,
    finalAmount: invoice.finalAmount,
    facts: [
      [
        t(texts.InvoiceDate),
        formatRefundTimestamp(
          invoice.startTime,
          selectAppConfig(store.getState()).flowConfig.defaultTimeFormate,
        ),
      ],
      [t(pastRideTexts.RideId), ride?.shortRideId ?? ride?.id],
      [t(pastRideTexts.RideDriver), ride?.driverName],
      [t(pastRideTexts.RideVehicle), ride?.vehicleNumber],
      [t(texts.InvoicePickup), formatLocation(booking.fromLocation)],
      // Where a rental ended isn't known, only what its rider chose last.
      'toLocation' in contents
        ? [t(texts.InvoiceDrop), formatLocation(contents.toLocation)]
        : [t(texts.InvoiceLastStop), formatLocation(contents.stopLocation)],
      ...invoice.rentalRows.map(({ key, amountText }): ReceiptRow => [key, amountText]),
      [t(pastRideTexts.PaymentMethod), invoice.paymentMethod],
      [t(texts.InvoiceTip), invoice.tipText],
      ...invoice.depositRows.map(({ key, amountText }): ReceiptRow => [key, amountText]),
    ],
    sections: [
      receiptSection(t(texts.InvoiceFare), fare),
      ...(taxData && view.mode === 'ADJUSTED' ? [receiptSection(t(receiptTexts.Refund), adjustment)] : []),
    ],
  });
}

export interface JourneyInvoice {
  journeyId: string;
  startTime?: string;
  finalAmount: string;
  legs: readonly JourneyInvoiceLeg[];
}

/**
 * Gives each leg a section in the order received, with the details first and the fare last.
 * Neither the order nor the sum of the fares is checked against `finalAmount`, so both are up to
 * the caller.
 */
export const multimodalReceiptPdf = ({ journeyId, startTime, finalAmount, legs }: JourneyInvoice) =>
  receiptPdf({
    finalAmount,
    facts: [
      [t(texts.InvoiceDate), receiptTime(startTime, 'ddd, DD MMM, YYYY')],
      [t(pastRideTexts.RideId), journeyId],
    ],
    sections: legs.map(({ mode, fare, sourceAddress, destinationAddress, details }) =>
      receiptSection(
        `${mode}: ${sourceAddress} – ${destinationAddress}`,
        receiptRows([
          ...details.map(({ label, value }): ReceiptRow => [label, value]),
          [t(texts.InvoiceFare), fare],
        ]),
      ),
    ),
  });
