/*
 * Declares the switches for ticket sales and the railway in one shared object. The panel lists
 * them, and the code that answers requests reads the same objects, so a choice made in the panel
 * reaches the answers without further wiring.
 */
import { mockChoice, mockSwitch } from '../panel-controls';

/**
 * In a choice, the property names are the values that code compares, as in `railway.get() ===
 * 'missing'`; renaming one means changing those comparisons too.
 */
export const ticketSwitches = {
  nextConfirmation: mockChoice('ticketConfirmation', 'The next confirmation of a ticket', {
    books: 'Books it',
    expired: 'Fare expired',
    seatTaken: 'Someone else takes the seat',
    tooMany: 'Too many requests',
    noOrder: 'The order never comes',
    free: 'Needs no payment',
  }),
  isLate: mockSwitch('ticketIsLate', 'A paid ticket gets its code 20 seconds later'),
  noQuotes: mockSwitch('noTicketQuotes', 'Fares never come'),
  routeMovesStop: mockSwitch('routeMovesStop', 'A chosen bus route begins one stop later'),
  combinedCode: mockSwitch('combinedTicketCode', 'A journey has one code for all its legs'),
  railway: mockChoice('railwayAnswer', 'The railway', {
    authorizes: 'Authorises',
    deviceChange: 'Knows another phone',
    geofence: 'Rider is at the station',
    automaticTime: 'Clock is set by hand',
    unknown: 'Is out of order (asks for location when that is off)',
    missing: 'Has no SDK here',
  }),
  railwayIsSlow: mockSwitch('railwayIsSlow', 'The railway takes 15 seconds'),
  railwayTokenMissing: mockSwitch('railwayTokenMissing', 'The railway’s SDK has lost its token'),
  codeIsNotSent: mockSwitch('railwayCodeFails', 'The railway’s next code is not sent'),
};
