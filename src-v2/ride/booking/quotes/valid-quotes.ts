import type { QuoteAPIEntity } from '@/api/entities/quotes';

/** Until when a driver's offer holds, in milliseconds. */
export const endOfQuote = ({ validTill }: QuoteAPIEntity) =>
  validTill ? Date.parse(validTill) : Number.POSITIVE_INFINITY;

export const isValidQuote = (quote: QuoteAPIEntity, now = Date.now()) => endOfQuote(quote) > now;
