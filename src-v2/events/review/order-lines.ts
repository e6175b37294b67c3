/*
 * Works out what an order holds and costs. boughtServices joins the chosen offer of each service
 * with the counted tickets, and the booking body, the displayed lines and the slot check all start
 * from it. The price summary adds up the displayed lines, so the subtotal agrees with them.
 */
import type { Fee } from '@/api/entities/transit/ticket-places';
import { type Choices, chosenOf, countKey } from '../booking/selection';
import type { EventServiceState } from '../booking/service-state';
import type { TicketBookingReq } from '../events-endpoints';
import { nameOfChoice } from '../service-name';
import { getFilteredSlots } from '../time/slots';

export interface ReviewParams extends Choices {
  placeId: string;
  placeName: string;
  shortDesc?: string;
  /** The jetty or hall at which the visit begins. */
  startingPoint?: string;
  placeIconUrl?: string;
  platformFee?: Fee;
  /**
   * Keyed by countKey of the service id and the people category id. A missing entry counts as
   * zero.
   */
  passengerCategoryQuantities: Record<string, number>;
  servicesInfo: EventServiceState[];
}

type Order = Pick<
  ReviewParams,
  keyof Choices | 'passengerCategoryQuantities' | 'servicesInfo' | 'platformFee'
>;

/** The services of which anything is bought, each with its kinds of ticket. */
const boughtServices = (order: Order) =>
  order.servicesInfo.flatMap(service => {
    const { category, offer } = chosenOf(service, order);
    const people = (offer?.peopleCategories ?? [])
      .map(kind => ({
        ...kind,
        count: order.passengerCategoryQuantities[countKey(service.id, kind.peopleCategoryId)] ?? 0,
      }))
      .filter(({ count }) => count > 0);
    // An empty array disappears in flatMap, so a service without a choice or without any tickets
    // yields neither a line nor a part of the booking.
    return category && offer && people.length > 0 ? { service, category, offer, people } : [];
  });

export const bookingBodyOf = (order: Order): TicketBookingReq => ({
  visitDate: order.selectedDate,
  services: boughtServices(order).map(({ service, category, offer, people }) => ({
    serviceId: service.id,
    businessHourId: offer.bhourId,
    categories: [
      {
        categoryId: category.categoryId,
        peopleCategories: people.map(({ peopleCategoryId, count }) => ({
          peopleCategoryId,
          numberOfUnits: count,
        })),
      },
    ],
  })),
});

export const ticketItemsOf = (order: Order) =>
  boughtServices(order).flatMap(({ service, category, offer, people }) =>
    people.map(({ peopleCategoryId, peopleCategoryName, pricePerUnit, count }) => ({
      key: countKey(service.id, peopleCategoryId),
      noOfTickets: count,
      peopleCategory: peopleCategoryName,
      serviceName: nameOfChoice(service.serviceName, [category.categoryName]),
      slot: category.validOpDay?.slot.find(({ bhourId }) => bhourId === offer.bhourId)?.slot,
      totalPrice: count * pricePerUnit,
    })),
  );
export type TicketItem = ReturnType<typeof ticketItemsOf>[number];

/** Whether a chosen slot has begun since the rider chose it. */
export const hasSlotBegun = (order: Order) =>
  boughtServices(order).some(({ category, offer }) => {
    // Without a matching slot this is empty, and the comparison below, 0 < 0, says that nothing
    // has begun.
    const chosen = (category.validOpDay?.slot ?? []).filter(({ bhourId }) => bhourId === offer.bhourId);
    return getFilteredSlots(chosen, order.selectedDate).length < chosen.length;
  });

export function paymentSummaryOf(order: Order) {
  const subtotal = ticketItemsOf(order).reduce((sum, { totalPrice }) => sum + totalPrice, 0);
  // Without a fee, contents falls back to 0 and the total equals the subtotal.
  const { tag, contents = 0 } = order.platformFee ?? {};
  // A percentage is rounded to two decimals: 2.5 percent of 199 is 497.5 before the division,
  // rounds to 498 and gives 4.98. With any other tag contents is the fee itself, whatever the
  // subtotal.
  const platformFee = tag === 'Percentage' ? Math.round(subtotal * contents) / 100 : contents;
  return { subtotal, platformFee, total: subtotal + platformFee };
}
export type PaymentSummary = ReturnType<typeof paymentSummaryOf>;
