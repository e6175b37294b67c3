/*
 * Builds the description of a purchase for the payment page and reads it back. Stop names are
 * shortened and laid out as rows of elements, which become one JSON text, so a summary fits the
 * same string member as a plain description. Reading tells the two apart by their shape, and what
 * isn't rows counts as plain text. The page draws from the same element types and picture
 * addresses, so the builders and the page must change together.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { getDefaultRemoteImageUrl } from '@/config/asset-host';
import { traitOf } from '@/config/editions/trait-of';
import { shortAmount } from '@/i18n/formats/money';

/** The elements of a summary's row, laid out from left to right. */
export type SummaryElement =
  | { type: 'rowconfig'; cornerRadii?: [number, ...boolean[]]; padding?: number[] }
  | { type: 'space'; width?: number; weight?: number }
  | { type: 'text'; text: string; fontType: string; textSize: number; color: string }
  | { type: 'image'; url: string; size: number };

const LONGEST_NAME = 50;

/**
 * The page draws its own icon where a picture's address equals what one of these returns, so call
 * them rather than copy an address.
 */
export const summaryImages = {
  arrow: () => getDefaultRemoteImageUrl('payments', 'arrow.png'),
  toArrow: () => getDefaultRemoteImageUrl('payments', 'to-arrow.png'),
  metro: () => getDefaultRemoteImageUrl('payments', 'metro.png'),
};

const space = (width: number): SummaryElement => ({ type: 'space', width });
/**
 * Takes the width that is left in the row and so pushes what follows, such as the fare, to the far
 * end.
 */
const freeRoom: SummaryElement = { type: 'space', weight: 1 };
/**
 * The sides go in the order start, top, end, bottom, which is how the page's rows read them.
 */
const padding = (...sides: number[]): SummaryElement => ({ type: 'rowconfig', padding: sides });
const image = (url: string, size: number): SummaryElement => ({ type: 'image', url, size });
const words = (text: string, color: string): SummaryElement => ({
  type: 'text',
  text,
  fontType: 'semiBold',
  textSize: 14,
  color,
});

/**
 * A missing name becomes an empty text. A name of 50 characters stays whole; of 51, the first 49
 * are kept and the ellipsis makes it 50.
 */
const shortened = (name = '') => (name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME - 1)}…` : name);

/** One text that leads to another: two stops, or a pass's first and last day. */
export const fromToSummary = (from: string, to: string, arrowIcon?: string): string =>
  JSON.stringify([
    [{ type: 'rowconfig', cornerRadii: [0, true, true, false, false] }],
    [space(0), words(from, '#332D39'), space(0), padding(16, 6, 16, 6)],
    [
      space(0),
      image(arrowIcon || summaryImages.arrow(), 20),
      space(10),
      words(to, '#332D39'),
      padding(16, 2, 16, 6),
    ],
    [{ type: 'rowconfig', cornerRadii: [0, false, false, true, true] }],
  ]);

const fareSummary = (from: string, to: string, fare: number): string =>
  JSON.stringify([
    [
      space(0),
      padding(16, 16, 16, 10),
      space(0),
      words('Public transport', '#14171F'),
      freeRoom,
      words(`₹${shortAmount(fare)}`, '#14171F'),
    ],
    [space(0), words(from, '#5B6777'), space(0), padding(16, 2, 16, 3)],
    [
      space(0),
      padding(16, 2, 16, 6),
      image(summaryImages.toArrow(), 14),
      space(10),
      words(to, '#5B6777'),
      freeRoom,
      image(summaryImages.metro(), 44),
    ],
  ]);

interface Purchase {
  source?: string;
  destination?: string;
  arrowIcon?: string;
  totalPayableFare: number;
  appName: string;
}

/** What the payment page shows of a trip, in the edition's design. */
export function generateProductSummary({
  source,
  destination,
  arrowIcon,
  totalPayableFare,
  appName,
}: Purchase) {
  const [from, to] = [shortened(source), shortened(destination)];
  // The layout with the fare has its own arrow, so `arrowIcon` counts only in the other one.
  return traitOf(appName, 'paymentPageShowsFare')
    ? fareSummary(from, to, totalPayableFare)
    : fromToSummary(from, to, arrowIcon);
}

/** The rows of a summary; nothing when it is a plain text. */
export function readSummaryRows(summary: string): SummaryElement[][] | undefined {
  try {
    const rows: unknown = JSON.parse(summary);
    // Only the presence of a type is checked. An element of an unknown type passes, and the page
    // draws nothing for it.
    const isRow = (row: unknown) => Array.isArray(row) && row.every(element => fieldsOf(element).type);
    // A text such as "42" parses but is no array, so it stays a plain text.
    return Array.isArray(rows) && rows.every(isRow) ? rows : undefined;
  } catch {
    return undefined;
  }
}
