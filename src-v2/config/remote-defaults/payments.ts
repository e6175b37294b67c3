/** In-app UPI. A remote record replaces this one whole. */
export const defaultUpiTpapConfig: { service?: string; issuingPsp?: string } = {
  service: 'in.trelvix.vantaapi',
  issuingPsp: 'BHIM',
};
