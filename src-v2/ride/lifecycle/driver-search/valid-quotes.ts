import type { QuoteAPIEntity } from '@/api/entities/rides/quotes';
import { serverNow } from '@/app/time/each-second';

/** Until when a driver's offer holds, in milliseconds. */
export const endOfQuote = ({ validTill }: QuoteAPIEntity) =>
  validTill ? Date.parse(validTill) : Number.POSITIVE_INFINITY;

export const isValidQuote = (quote: QuoteAPIEntity, now = serverNow()) => endOfQuote(quote) > now;
