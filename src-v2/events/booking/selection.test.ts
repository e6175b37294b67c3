/*
 * Checks the selection rules and the order lines built from them, using the mock backend's fun
 * park. `choose` replays a list of actions the way the screen does, and the tests then look at
 * totals, at services that lack a ticket, at the booking body and at whether a show has begun. The
 * clock is set anew before each test, because what is offered depends on the time.
 */
import { servicesOf } from '@/devtools/mock-backend/events/services';
import { bookingBodyOf, hasSlotBegun, paymentSummaryOf, ticketItemsOf } from '../review/order-lines';
import {
  emptySelection,
  offeredPartOf,
  type SelectionAction,
  selectionReducer,
  totalsOf,
  withoutTicket,
} from './selection';
import { servicesOn } from './service-state';

const [TODAY, TOMORROW] = ['2026-03-10', '2026-03-11'];

const category = (categoryId: string): SelectionAction => ({
  type: 'SELECTED_CATEGORY',
  serviceId: 'entry',
  categoryId,
});
/**
 * The laser show's category is never selected by an action: `offeredPartOf` fills it in as the
 * service's only one. The reducer doesn't read the `categoryId` of a slot action.
 */
const show = (hour: number): SelectionAction => ({
  type: 'SELECTED_TIME_SLOT',
  serviceId: 'laser',
  categoryId: '',
  businessHourId: `laser-${hour}`,
});
/**
 * The price of 1 never reaches the totals, since `offeredPartOf` replaces it with the offer's own
 * price after each step.
 */
const more = (serviceId: string, peopleCategoryId: string, count: number): SelectionAction[] =>
  Array(count).fill({ type: 'INCREMENT_PASSENGER_CATEGORY', serviceId, peopleCategoryId, price: 1 });
const fewer: SelectionAction = {
  type: 'DECREMENT_PASSENGER_CATEGORY',
  serviceId: 'entry',
  peopleCategoryId: 'adult',
  price: 1,
};

/** Chooses at the fun park, as the screen does: only what is offered counts after each step. */
function choose(...actions: SelectionAction[]) {
  const on = (day: string) => servicesOn(day, servicesOf('park'));
  return actions.reduce(
    (before, action) => {
      // The services are looked up for the date after the action, so a `SELECTED_DATE` is judged
      // by what the new day offers.
      const wanted = selectionReducer(before, action);
      return offeredPartOf(wanted, on(wanted.selectedDate));
    },
    offeredPartOf(emptySelection(TOMORROW), on(TOMORROW)),
  );
}

// At 20:30 in India today's show at 20:00 is over, while all of tomorrow's are still ahead. `void`
// keeps the hook from returning a value, which Jest doesn't accept.
beforeEach(() => void jest.useFakeTimers({ now: Date.parse(`${TODAY}T20:30:00+05:30`) }));

// Each row holds a title, the actions, and the expected tickets and total. For the shared limit, 9
// adults leave room for 1 of the 3 children: 9 × 699 + 1 × 499 = 6790. In the last row the show at
// 20:00 has passed today, so its slot and count go and one adult at 699 remains.
test.each<[string, SelectionAction[], number, number]>([
  ['prices are rounded up', [category('fast'), ...more('entry', 'adult', 2)], 2, 2400],
  [
    'another category drops its counts only',
    [
      category('fast'),
      ...more('entry', 'adult', 1),
      show(21),
      ...more('laser', 'person', 1),
      category('regular'),
    ],
    1,
    250,
  ],
  ['the same slot again keeps them', [show(21), ...more('laser', 'person', 2), show(21)], 2, 500],
  ['a slot has its own price and seats', [show(20), ...more('laser', 'person', 5)], 3, 900],
  ['a full slot takes nobody', [show(19), ...more('laser', 'person', 1)], 0, 0],
  ['no count without a slot', more('laser', 'person', 1), 0, 0],
  [
    'kinds of people share the limit',
    [category('regular'), ...more('entry', 'adult', 9), ...more('entry', 'child', 3)],
    10,
    6790,
  ],
  ['nothing goes below 0', [category('regular'), fewer, ...more('entry', 'adult', 1)], 1, 699],
  [
    'a new day keeps what it offers',
    [
      category('regular'),
      ...more('entry', 'adult', 1),
      show(20),
      ...more('laser', 'person', 1),
      { type: 'SELECTED_DATE', date: TODAY },
    ],
    1,
    699,
  ],
])('%s', (_, actions, numberOfTickets, totalPrice) => {
  expect(totalsOf(choose(...actions))).toEqual({ numberOfTickets, totalPrice });
});

test('a service whose time is picked lacks a ticket until there is one', () => {
  const lacking = (...actions: SelectionAction[]) =>
    withoutTicket(choose(...actions), servicesOn(TOMORROW, servicesOf('park'))).map(({ id }) => id);
  // The park entry has tickets but no picked slot, and a service without a picked slot is never
  // reported.
  const entry = [category('regular'), ...more('entry', 'adult', 1)];
  expect(lacking(...entry)).toEqual([]);
  expect(lacking(...entry, show(21))).toEqual(['laser']);
  expect(lacking(...entry, show(21), ...more('laser', 'person', 1))).toEqual([]);
});

test('the body names each service’s business hour and leaves out counts of 0', () => {
  // An order holds its counts as plain numbers without prices, so the price has to come from
  // `servicesInfo`. The laser show has a slot but 0 people and must vanish from the body.
  const order = {
    ...choose(category('regular'), show(22)),
    passengerCategoryQuantities: { entry__adult: 0, entry__child: 1, laser__person: 0 },
    servicesInfo: servicesOn(TOMORROW, servicesOf('park')),
    platformFee: { tag: 'Percentage', contents: 2 } as const,
  };
  const categories = [
    { categoryId: 'regular', peopleCategories: [{ peopleCategoryId: 'child', numberOfUnits: 1 }] },
  ];
  expect(bookingBodyOf(order)).toEqual({
    visitDate: TOMORROW,
    services: [{ serviceId: 'entry', businessHourId: 'park-day', categories }],
  });
  expect(ticketItemsOf(order).map(({ serviceName }) => serviceName)).toEqual(['Park entry, Regular']);
  // One child at 499 plus 2 percent, 9.98, makes 508.98.
  expect(paymentSummaryOf(order)).toEqual({ subtotal: 499, platformFee: 9.98, total: 508.98 });
});

test.each([
  ['19:59', false],
  ['20:01', true],
])('while the rider reviews a show at 20:00, it has begun at %s: %s', (time, hasBegun) => {
  const order = {
    ...choose(show(20)),
    passengerCategoryQuantities: { laser__person: 1 },
    servicesInfo: servicesOn(TOMORROW, servicesOf('park')),
  };
  // The clock moves only after the order is built: the show has to be on offer when it is chosen.
  jest.setSystemTime(Date.parse(`${TOMORROW}T${time}:00+05:30`));
  expect(hasSlotBegun(order)).toBe(hasBegun);
});
