import { getFilteredSlots } from '../time/slots';
import { type CategoryOffer, type EventServiceState, shouldDisplayIncDscView } from './service-state';

export interface Choices {
  selectedDate: string;
  /** By service id. */
  selectedBusinessHours: Record<string, string>;
  selectedCategories: Record<string, string>;
}

export interface Selection extends Choices {
  /** By `countKey`. */
  passengerCategoryQuantities: Record<string, { quantity: number; pricePerUnit: number }>;
}

export type SelectionAction =
  | { type: 'SELECTED_DATE'; date: string }
  | { type: 'SELECTED_CATEGORY'; serviceId: string; categoryId: string }
  | { type: 'SELECTED_TIME_SLOT'; serviceId: string; categoryId: string; businessHourId: string }
  | {
      type: 'INCREMENT_PASSENGER_CATEGORY' | 'DECREMENT_PASSENGER_CATEGORY';
      serviceId: string;
      peopleCategoryId: string;
      price: number;
    };

export const countKey = (serviceId: string, peopleCategoryId: string) => `${serviceId}__${peopleCategoryId}`;

export const emptySelection = (selectedDate: string): Selection => ({
  selectedDate,
  selectedBusinessHours: {},
  selectedCategories: {},
  passengerCategoryQuantities: {},
});

const without = <T>(record: Record<string, T>, isDropped: (key: string) => boolean) =>
  Object.fromEntries(Object.entries(record).filter(([key]) => !isDropped(key)));

export function selectionReducer(state: Selection, action: SelectionAction): Selection {
  if (action.type === 'SELECTED_DATE') return { ...state, selectedDate: action.date };
  const { serviceId } = action;
  const { selectedBusinessHours, selectedCategories, passengerCategoryQuantities: counts } = state;
  const otherCounts = without(counts, key => key.startsWith(countKey(serviceId, '')));
  switch (action.type) {
    case 'SELECTED_CATEGORY':
      if (selectedCategories[serviceId] === action.categoryId) return state;
      return {
        ...state,
        selectedCategories: { ...selectedCategories, [serviceId]: action.categoryId },
        selectedBusinessHours: without(selectedBusinessHours, key => key === serviceId),
        passengerCategoryQuantities: otherCounts,
      };
    case 'SELECTED_TIME_SLOT':
      if (selectedBusinessHours[serviceId] === action.businessHourId) return state;
      return {
        ...state,
        selectedBusinessHours: { ...selectedBusinessHours, [serviceId]: action.businessHourId },
        passengerCategoryQuantities: otherCounts,
      };
    default: {
      const key = countKey(serviceId, action.peopleCategoryId);
      const quantity =
        (counts[key]?.quantity ?? 0) + (action.type === 'INCREMENT_PASSENGER_CATEGORY' ? 1 : -1);
      if (quantity < 0) return state;
      return {
        ...state,
        passengerCategoryQuantities: { ...counts, [key]: { quantity, pricePerUnit: action.price } },
      };
    }
  }
}

/** The category that is chosen of a service, and the offer that it books: its slot's, or its window's. */
export function chosenOf(service: EventServiceState, choices: Choices) {
  const category = service.serviceCategories.find(
    ({ categoryId }) => categoryId === choices.selectedCategories[service.id],
  );
  const slotId = choices.selectedBusinessHours[service.id];
  if (!category || !shouldDisplayIncDscView(category.validOpDay, slotId)) return { category };
  const open = category.offers.find(offer => seatsLeft(offer) > 0) ?? category.offers[0];
  return { category, offer: slotId ? category.offers.find(({ bhourId }) => bhourId === slotId) : open };
}

/**
 * How many seats there are at most; infinite where the place doesn't count them. Whether
 * `availableSeats` still holds those that are booked isn't known, so nothing is taken off: the place
 * refuses who asks for more, before they pay.
 */
export const seatsLeft = ({ isClosed, availableSeats = Infinity, allowedSeats = Infinity }: CategoryOffer) =>
  isClosed ? 0 : Math.max(0, Math.min(availableSeats, allowedSeats));

export const ticketLimitOf = (offer: CategoryOffer) =>
  Math.min(seatsLeft(offer), offer.maxSelection || Infinity);

/**
 * The part of a selection that these services offer. On a new day or after a fresh answer, its category, its
 * slot or its seats may be missing. A service's only category counts as chosen.
 */
export function offeredPartOf(selection: Selection, services: readonly EventServiceState[]): Selection {
  const kept = emptySelection(selection.selectedDate);
  for (const service of services) {
    const { id, serviceCategories } = service;
    const category =
      chosenOf(service, selection).category ??
      (serviceCategories.length === 1 ? serviceCategories[0] : undefined);
    if (!category) continue;
    kept.selectedCategories[id] = category.categoryId;
    const slot = getFilteredSlots(category.validOpDay?.slot ?? [], selection.selectedDate).find(
      ({ bhourId }) => bhourId === selection.selectedBusinessHours[id],
    );
    if (slot) kept.selectedBusinessHours[id] = slot.bhourId;

    const { offer } = chosenOf(service, kept);
    let room = offer ? ticketLimitOf(offer) : 0;
    for (const { peopleCategoryId, pricePerUnit } of offer?.peopleCategories ?? []) {
      const key = countKey(id, peopleCategoryId);
      const wanted = selection.passengerCategoryQuantities[key];
      if (!wanted) continue;
      const quantity = Math.min(wanted.quantity, room);
      kept.passengerCategoryQuantities[key] = { quantity, pricePerUnit };
      room -= quantity;
    }
  }
  return kept;
}

/**
 * Services of which the rider has picked a time, but no ticket: they would be missing among what is bought.
 */
export const withoutTicket = (selection: Selection, services: readonly EventServiceState[]) =>
  services.filter(
    ({ id }) =>
      selection.selectedBusinessHours[id] &&
      !Object.entries(selection.passengerCategoryQuantities).some(
        ([key, { quantity }]) => quantity > 0 && key.startsWith(countKey(id, '')),
      ),
  );

export function totalsOf({ passengerCategoryQuantities }: Selection) {
  const counts = Object.values(passengerCategoryQuantities);
  return {
    numberOfTickets: counts.reduce((sum, { quantity }) => sum + quantity, 0),
    totalPrice: counts.reduce((sum, { quantity, pricePerUnit }) => sum + quantity * pricePerUnit, 0),
  };
}
