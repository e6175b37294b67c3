/** A number as diallers take it: digits, and the plus of a country code. Nothing where there is none. */
export const formatPhone = (number?: string) => number?.replace(/(?!^\+)\D/g, '') || undefined;
