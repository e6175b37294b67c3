/*
 * Describes what each place sells: services, their opening hours or time slots, the categories in
 * those and the prices per kind of visitor. Small builders fill in the common fields, and a table
 * keyed by place id puts them together anew on each call. Seat numbers here are the starting
 * stock; `servicesOn` in `bookings.ts` takes off what has been booked. Bookings refer to all of
 * this by id, so a changed id breaks the ones already stored.
 */
import type {
  BusinessHourResp,
  CategoriesResp,
  TicketServiceResp,
} from '@/api/entities/transit/ticket-services';
import { utc } from './places';

const WEEK = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'];

export const inRupees = (amount: number) => ({ amount, currency: 'INR' as const });

/**
 * The key of a price is the visitor's name, and in lower case the id: `Adult` becomes `adult`,
 * which bookings must use. `more` may replace the defaults above it, but not the people
 * categories. Without `availableSeats` the category has no limit.
 */
const category = (
  id: string,
  name: string,
  prices: Record<string, number>,
  more: Partial<CategoriesResp> = {},
): CategoriesResp => ({
  id,
  name,
  bookedSeats: 0,
  isClosed: false,
  maxSelection: 10,
  ...more,
  peopleCategories: Object.entries(prices).map(([who, pricePerUnit]) => ({
    id: who.toLowerCase(),
    name: who,
    description: who,
    pricePerUnit,
    pricePerUnitWithCurrency: inRupees(pricePerUnit),
  })),
});

/**
 * One opening for the whole day, with a start and an end but no `slot`.
 */
const between = (
  id: string,
  from: number,
  to: number,
  categories: CategoriesResp[],
  operationalDays = WEEK,
): BusinessHourResp[] => [{ id, startTime: utc(from), endTime: utc(to), categories, operationalDays }];

/**
 * One entry per starting hour, with the hour in its id: `boats` at 16 is `boats-16`, and its slot
 * is `10:30:00` in UTC.
 */
const slots = (
  id: string,
  hours: number[],
  categoriesAt: (hour: number) => CategoriesResp[],
  operationalDays = WEEK,
) =>
  hours.map(
    (hour): BusinessHourResp => ({
      id: `${id}-${hour}`,
      slot: utc(hour),
      categories: categoriesAt(hour),
      operationalDays,
    }),
  );

const service = (
  id: string,
  name: string,
  businessHours: BusinessHourResp[],
  ...serviceDetails: string[]
) => ({
  id,
  name,
  businessHours,
  serviceDetails,
  allowCancellation: false,
  allowFutureBooking: true,
  maxVerification: 1,
  expiry: { tag: 'VisitDate' as const, contents: utc(23.5) },
  noteInfo: 'Come 15 minutes early.\n\n Outside food is not allowed. ',
});

/**
 * Relies on `WEEK` starting with Monday. `closedDaysOf` holds the same rule as dates, so change
 * both together.
 */
const NOT_MONDAY = WEEK.slice(1);

/**
 * Without a sub-place both kinds of boat are offered, which is how a booking finds its boat
 * whichever jetty was chosen.
 */
const boats = (subPlaceId: string | null) => [
  category(
    'pedal',
    'Pedal boat',
    { Boat: 150 },
    { availableSeats: 8, maxSelection: 3, inclusionPoints: ['Up to four people in a boat'] },
  ),
  ...(subPlaceId === 'island-jetty'
    ? []
    : [
        category(
          'motor',
          'Motor boat',
          { Boat: 600 },
          { availableSeats: 2, inclusionPoints: ['Up to eight people, with a boatman'] },
        ),
      ]),
];

const onSale: Record<string, (subPlaceId: string | null) => ReturnType<typeof service>[]> = {
  lake: subPlaceId => [
    service(
      'boats',
      'Boat ride',
      slots('boats', [7, 8, 9, 10, 11, 14, 15, 16, 17], () => boats(subPlaceId)),
      'Thirty minutes on the lake',
    ),
  ],
  // The laser show covers the edge cases of seats: none at 19, three at 20 and 40 later. The `??`
  // matters, since `||` would turn the 0 at 19 into 40. The price falls from 300 to 250 at 21.
  park: () => [
    service(
      'entry',
      'Park entry',
      between('park-day', 11, 24.5, [
        category(
          'fast',
          'Fast track',
          { Adult: 1199.5, Child: 899 },
          { inclusionPoints: ['No queue at any ride', 'A locker'] },
        ),
        category('regular', 'Regular', { Adult: 699, Child: 499, Toddler: 0 }),
      ]),
      'All thirty rides, as often as you like, until the park closes',
      'The water rides need swimwear',
    ),
    service(
      'laser',
      'Laser show',
      slots('laser', [19, 20, 21, 22], hour => [
        category(
          'laser-seat',
          'Seat',
          { Person: hour < 21 ? 300 : 250 },
          { availableSeats: { 19: 0, 20: 3 }[hour] ?? 40, bookedSeats: 80 },
        ),
      ]),
      'Twenty minutes at the fountains',
    ),
  ],
  museum: () => [
    service(
      'halls',
      'Museum entry',
      between(
        'halls-day',
        9.5,
        18,
        [category('halls-all', 'All floors', { Adult: 95, Child: 40 })],
        NOT_MONDAY,
      ),
      'All four floors',
    ),
    service(
      'sky',
      'Planetarium',
      slots(
        'sky',
        [10, 11, 12, 13, 14, 15, 16, 17],
        () => [category('sky-seat', 'Seat', { Adult: 120, Child: 60 }, { availableSeats: 40 })],
        NOT_MONDAY,
      ),
      'A show of 35 minutes, in English',
    ),
  ],
  // Chairs are limited to 200, while the lawn has no limit.
  concert: () => [
    service(
      'evening',
      'Concert',
      between('evening', 19, 22, [
        category('chairs', 'Chairs', { Person: 999 }, { availableSeats: 200 }),
        category('lawn', 'Lawn', { Person: 499 }),
      ]),
    ),
  ],
  // A child's ticket is free. With the palace's fee of 5 percent, one adult pays 25 + 1.25 =
  // 26.25.
  palace: () => [
    service(
      'rooms',
      'Palace entry',
      between('rooms-day', 8.5, 17.5, [category('rooms-all', 'Entry', { Adult: 25, Child: 0 })]),
    ),
  ],
  temple: () => [
    service(
      'darshan',
      'Special entry',
      slots('darshan', [5, 7, 9, 17, 19], () => [
        category('darshan-all', 'Entry', { Person: 50 }, { availableSeats: 60 }),
      ]),
    ),
  ],
};

/**
 * A place without an entry, such as the safari, sells nothing and gets an empty list. The
 * operating days are passed on as data; no date is looked at here.
 */
export const servicesOf = (placesId: string, subPlaceId: string | null = null): TicketServiceResp[] =>
  (onSale[placesId]?.(subPlaceId) ?? []).map(each => ({ ...each, placesId }));
