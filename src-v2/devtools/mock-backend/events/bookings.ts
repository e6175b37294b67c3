/*
 * Turns ticket requests into bookings and works out what each one costs, which seats it takes and
 * how far it has got. Booking checks the request against the seats left that day, creates a mock
 * order and stores the request under the order's id. Later reads look that order up by the same
 * id, so status follows the payment without being stored. Prices and names are not stored either:
 * they are derived again from the place and service lists on each read, together with a few
 * built-in bookings from the past.
 */
import type { TicketBookingReq } from '@/events/events-endpoints';
import { mockClock } from '../mock-clock';
import { refused } from '../mock-routes';
import { createMockOrder, mockOrder } from '../payments/mock-orders';
import { type Booking, eventBookings, nextBooking } from './event-records';
import { dayIn, findPlace } from './places';
import { inRupees, servicesOf } from './services';

/** How long a paid booking's tickets take to be made. */
const ISSUING_MS = 2000;

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);

/**
 * Builds the `services` part of a request for one service, one opening and one category. The keys
 * of `counts` are people category ids, such as `adult`.
 */
const visit = (
  serviceId: string,
  businessHourId: string,
  categoryId: string,
  counts: Record<string, number>,
) => [
  {
    serviceId,
    businessHourId,
    categories: [
      {
        categoryId,
        peopleCategories: Object.entries(counts).map(([peopleCategoryId, numberOfUnits]) => ({
          peopleCategoryId,
          numberOfUnits,
        })),
      },
    ],
  },
];

/**
 * Built on each call, so the visit dates move with the mock clock. The ids of services, hours and
 * categories must exist in `servicesOf`, or `linesOf` throws and the whole list of bookings fails
 * with it.
 */
const earlierBookings = (): Booking[] => [
  {
    id: 'EVT-3107',
    placeId: 'museum',
    fate: 'used',
    visitDate: dayIn(-6),
    services: visit('halls', 'halls-day', 'halls-all', { adult: 2, child: 1 }),
  },
  {
    id: 'EVT-2954',
    placeId: 'lake',
    fate: 'booked',
    visitDate: dayIn(-19),
    services: visit('boats', 'boats-16', 'pedal', { boat: 1 }),
  },
  {
    id: 'EVT-2811',
    placeId: 'park',
    fate: 'refunded',
    visitDate: dayIn(-40),
    services: visit('entry', 'park-day', 'regular', { adult: 2 }),
  },
];

/**
 * Stored bookings come first, the latest at the top, followed by the built-in ones.
 */
const allBookings = () => [...Object.values(eventBookings.get()).reverse(), ...earlierBookings()];
export const findBooking = (id: string | undefined) => allBookings().find(booking => booking.id === id);

/** The status follows from the payment of the booking's order, and then from its `fate`. */
export function statusOf({ id, fate }: Booking) {
  // A booking without a mock order counts as paid, so its `fate` alone decides.
  const payment = mockOrder(id)?.state ?? 'paid';
  // Payment is judged before `fate`: a failed payment reads Failed even if the booking was due to
  // stay pending.
  if (payment === 'failed') return 'Failed';
  if (payment === 'new' || payment === 'pending' || fate === 'pending') return 'Pending';
  // A `used` booking is Booked here as well; `serviceStatusOf` tells the two apart.
  return payment === 'refunded' || fate === 'refunded' ? 'RefundInitiated' : 'Booked';
}

function serviceStatusOf(booking: Booking) {
  const status = statusOf(booking);
  if (status !== 'Booked') return status === 'RefundInitiated' ? 'Cancelled' : status;
  if (booking.fate === 'used') return 'Verified';
  // With a `changedAt` of 10,000 the tickets stay Pending until the clock reaches 12,000. Without
  // an order the sum starts from 0, so the tickets count as made long ago.
  return mockClock.now() < (mockOrder(booking.id)?.changedAt ?? 0) + ISSUING_MS ? 'Pending' : 'Confirmed';
}

/** The place's services on a day, with the seats that paid bookings have taken. */
export function servicesOn(placeId: string, date: string, subPlaceId: string | null) {
  // Only Booked ones take seats; pending, failed and refunded bookings leave them free.
  const taken = allBookings()
    .filter(
      booking => booking.placeId === placeId && booking.visitDate === date && statusOf(booking) === 'Booked',
    )
    .flatMap(({ services }) => services);
  // Matches by hour and category without looking at the service, so hour ids must differ between
  // the services of a place.
  const takenOf = (hourId: string, id: string) =>
    sum(
      taken
        .filter(({ businessHourId }) => businessHourId === hourId)
        .flatMap(({ categories }) => categories.filter(({ categoryId }) => categoryId === id))
        .flatMap(({ peopleCategories }) => peopleCategories.map(({ numberOfUnits }) => numberOfUnits)),
    );
  return servicesOf(placeId, subPlaceId).map(service => ({
    ...service,
    businessHours: service.businessHours.map(hour => ({
      ...hour,
      categories: hour.categories.map(category => {
        // An undefined `availableSeats` means no limit and stays undefined, and 0 stays 0. The
        // 20:00 laser show starts with 3 free and 80 booked; a paid booking for 2 makes that 1 and
        // 82.
        const [taken, { availableSeats, bookedSeats }] = [takenOf(hour.id, category.id), category];
        return {
          ...category,
          availableSeats: availableSeats && availableSeats - taken,
          bookedSeats: bookedSeats + taken,
        };
      }),
    })),
  }));
}

/** What is booked, as the place lists it. Throws for anything that it doesn't sell. */
function linesOf(placeId: string, { visitDate, services }: TicketBookingReq) {
  // No sub-place is passed, so the boats of both jetties can be found.
  const listed = servicesOn(placeId, visitDate, null);
  const pick = <T extends { id: string }>(from: T[], id: string) => {
    const found = from.find(each => each.id === id);
    if (!found) throw new Error(`"${id}" is not on sale`);
    return found;
  };
  return services.map(({ serviceId, businessHourId, categories: wanted }) => {
    const service = pick(listed, serviceId);
    const hour = pick(service.businessHours, businessHourId);
    const categories = wanted.map(({ categoryId, peopleCategories: counts }) => {
      // A category that names no seat limit fits any number.
      const {
        id,
        name,
        availableSeats = Infinity,
        peopleCategories: kinds,
      } = pick(hour.categories, categoryId);
      const peopleCategories = counts.map(({ peopleCategoryId, numberOfUnits }) => ({
        ...pick(kinds, peopleCategoryId),
        numberOfUnits,
      }));
      // Each unit price is rounded up before it is multiplied: two fast track adults at 1199.5
      // cost 2 * 1200 = 2400, not 2399.
      const amount = sum(peopleCategories.map(kind => Math.ceil(kind.pricePerUnit) * kind.numberOfUnits));
      const seats = sum(counts.map(({ numberOfUnits }) => numberOfUnits));
      // `bookedSeats` counts this request's seats alone. `fits` is meant for a request not yet
      // stored, as in `book`: once a booking is paid, its own seats are already off
      // `availableSeats`.
      return {
        id,
        name,
        amount,
        amountWithCurrency: inRupees(amount),
        bookedSeats: seats,
        peopleCategories,
        fits: seats <= availableSeats,
      };
    });
    return { service, hour, categories, amount: sum(categories.map(({ amount }) => amount)) };
  });
}

function amountOf(placeId: string, request: TicketBookingReq) {
  const tickets = sum(linesOf(placeId, request).map(({ amount }) => amount));
  // The fee is added once per booking, and a place without one adds 0. Two regular park adults
  // cost 1398, and 2 percent is 2796 / 100 = 27.96, so 1425.96 in all. The museum's flat 5 turns
  // 230 into 235.
  const { tag, contents = 0 } = findPlace(placeId)?.platformFee ?? {};
  return tickets + (tag === 'Percentage' ? Math.round(tickets * contents) / 100 : contents);
}

export function book(placeId: string, request: TicketBookingReq) {
  const place = findPlace(placeId);
  // Checked before `nextBooking.take()`, so an invalid request never gets as far as the panel's
  // choice.
  if (!place || !request.services?.length) return refused(400, 'INVALID_REQUEST', 'Nothing to book');
  const fate = nextBooking.take();
  // Ids that the place doesn't sell throw here rather than being refused.
  const fits = linesOf(placeId, request).every(({ categories }) =>
    categories.every(category => category.fits),
  );
  if (fate === 'soldOut' || !fits) return refused(400, 'TICKET_SOLD_OUT', 'The seats are taken');
  const order = createMockOrder(amountOf(placeId, request), undefined, {
    currency: 'INR',
    description: place.name,
  });
  // The order's id becomes the booking's id, which is what lets `mockOrder(id)` find the payment
  // later.
  eventBookings.update({ [order.order_id]: { ...request, id: order.order_id, placeId, fate } });
  return order;
}

/**
 * The amount is worked out from today's price list, so a changed price in `onSale` also changes
 * older bookings.
 */
function summaryOf(booking: Booking) {
  const { id, placeId, visitDate } = booking;
  const amount = amountOf(placeId, booking);
  return {
    amount,
    amountWithCurrency: inRupees(amount),
    personId: 'mock-profile-001',
    status: statusOf(booking),
    ticketPlaceId: placeId,
    ticketPlaceName: findPlace(placeId)?.name,
    ticketShortId: id,
    visitDate,
  };
}

export const listBookings = () =>
  allBookings().map(booking => ({
    ...summaryOf(booking),
    iconUrl: findPlace(booking.placeId)?.iconUrl,
    placeType: findPlace(booking.placeId)?.placeType,
    peopleTicketQuantity: linesOf(booking.placeId, booking)
      .flatMap(({ categories }) => categories.flatMap(({ peopleCategories }) => peopleCategories))
      .map(({ name, numberOfUnits }) => ({ name, bookedSeats: numberOfUnits })),
  }));

export function detailsOf(booking: Booking) {
  const { id, placeId, visitDate } = booking;
  const summary = summaryOf(booking);
  // A refund for a booking with a mock order is still PENDING; one without an order counts as
  // done. It is sent only when the status is RefundInitiated.
  const refund = {
    id: `refund-${id}`,
    shortId: id,
    orderId: id,
    merchantId: 'mock-merchant',
    refundAmount: summary.amount,
    createdAt: mockClock.iso(),
    updatedAt: mockClock.iso(),
    status: mockOrder(id) ? 'PENDING' : 'SUCCESS',
  };
  // The expiry of 18:00 UTC is 23:30 in India, the same hour as `expiry` in the service list.
  // Tickets are numbered from 1 within the booking, as in `EVT-3107-1`.
  return {
    ...summary,
    lat: findPlace(placeId)?.lat,
    lon: findPlace(placeId)?.lon,
    refundDetails: summary.status === 'RefundInitiated' ? [refund] : [],
    services: linesOf(placeId, booking).map(({ service, hour, categories, amount }, index) => ({
      amount,
      amountWithCurrency: inRupees(amount),
      categories,
      allowCancellation: false,
      businessHourId: hour.id,
      slot: hour.slot,
      expiryDate: `${visitDate}T18:00:00Z`,
      noteInfo: service.noteInfo,
      ticketServiceName: service.name,
      ticketServiceShortId: `${id}-${index + 1}`,
      status: serviceStatusOf(booking),
      verificationCount: booking.fate === 'used' ? 1 : 0,
    })),
  };
}
