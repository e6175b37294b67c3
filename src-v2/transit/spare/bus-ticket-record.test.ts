/*
 * Checks the printed record of a bus ticket, once from a leg with all that the record reads for
 * its main fields and once from no leg at all.
 */
import { legBy, stopNamed } from '@/devtools/journey-simulation/sample-legs';
import { createTicketDataFromLegInfo } from './bus-ticket-record';

test('a bus ticket names its stops and each kind of passenger, and a missing leg gives an empty one', () => {
  const price = (amount: number) => ({ amount, currency: 'INR' as const });
  const category = { categoryId: 'c', categoryPrice: price(20), categoryOfferedPrice: price(15) };
  const bus = {
    routeName: '21G',
    ticketNo: ['T1'],
    ticketsCreatedAt: ['2025-05-03T14:05:00'],
    alternateShortNames: ['21', '21A'],
    originStop: { ...stopNamed('Broadway'), regionalName: 'பிராட்வே' },
    destinationStop: stopNamed('Tambaram'),
    categories: [
      { ...category, categoryName: 'ADULT', categorySelectedQuantity: 2 },
      { ...category, categoryName: 'CHILD', categorySelectedQuantity: 0 },
    ],
  };
  // Two adults at the offered 15 make 30, while the full price of 20 is kept beside it. The child
  // category has a quantity of 0 and drops out, and the two missing route codes become empty
  // strings. The creation time has no zone, so it is read as local time and 14:05 comes back
  // unchanged.
  expect(createTicketDataFromLegInfo(legBy('Bus', 0, bus, { totalFare: price(30) }))).toMatchObject({
    busNumber: '21G',
    ticketNumber: 'T1',
    date: '05/3/2025',
    time: '14:05',
    routeCodes: { code1: '21', code2: '21A', code3: '', code4: '' },
    route: { sourceInEnglish: 'Broadway', sourceInTamil: 'பிராட்வே', destinationInTamil: '' },
    fare: [{ quantity: 2, unitPrice: 15, categoryInitialPrice: 20, name: 'Adult', total: 30 }],
    price: { amount: '30.00', currency: 'ரூ.' },
    header: { subtitle: 'Broadway' },
  });
  expect(createTicketDataFromLegInfo(undefined)).toMatchObject({
    busNumber: '',
    fare: [],
    price: { amount: '0.00' },
  });
});
