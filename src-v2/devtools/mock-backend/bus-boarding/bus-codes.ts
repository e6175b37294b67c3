/** One bus for each outcome of boarding by a bus's code. */
export const busCodes = {
  ordinary: { code: 'L1413', leadsTo: 'Stops of the 335E, which passes MG Road' },
  variants: { code: 'L1725', leadsTo: 'Stops of a line with three variants' },
  historic: { code: 'L4607', leadsTo: 'The route that it ran before' },
  premium: { code: 'L1642', leadsTo: 'A premium bus: stops, seats, payment' },
  scheduled: { code: 'L2521', leadsTo: 'A premium bus on a scheduled trip' },
  tourist: { code: 'L3404', leadsTo: 'A tourist bus, which sells its pass' },
  withoutRoute: { code: 'L3999', leadsTo: 'A bus without a route: search by number' },
  unknown: { code: 'L9999', leadsTo: 'No bus at all' },
} as const;

/** What the QR code beside a bus's door holds. */
export const addressOnBus = (code: string) => `https://board.example/bus?f=${code}`;
