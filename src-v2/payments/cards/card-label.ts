/**
 * "VISA •• 4242", or "•• 4242" beside the brand's picture. The digits stay with their dots on a narrow line.
 */
export const cardLabel = (last4: string | undefined, brand = '') =>
  `${brand.toUpperCase()} ••\u00A0${last4 ?? ''}`.trim();
