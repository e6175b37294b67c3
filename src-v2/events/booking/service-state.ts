import type {
  BusinessHourResp,
  CategoriesResp,
  ExpiryType,
  TicketServiceResp,
} from '@/api/entities/transit/ticket-services';
import { getFilteredSlotsV2, type Slot } from '../time/slots';
import { todayInIndia, weekdayOf } from '../time/visit-time';

/** The business hours of a category that share their weekdays. */
export interface OperationalDaySlots {
  operationalDays: string[];
  slot: Slot[];
  timeIntervals: { bhourId: string; startTime: string; endTime: string }[];
}

interface PeopleCategoryState {
  peopleCategoryId: string;
  peopleCategoryName: string;
  /** Rounded up to whole rupees. */
  pricePerUnit: number;
  iconUrl?: string;
}

/** Seats and prices of a category. They differ from one business hour to the next. */
export interface CategoryOffer
  extends Pick<
    CategoriesResp,
    'availableSeats' | 'allowedSeats' | 'bookedSeats' | 'isClosed' | 'maxSelection'
  > {
  bhourId: string;
  peopleCategories: PeopleCategoryState[];
  categoryDetails: string[];
}

/** Its own seats and prices are those of its first business hour; what is booked goes by `offers`. */
export interface ServiceCategoryState extends CategoryOffer {
  categoryId: string;
  categoryName: string;
  offers: CategoryOffer[];
  operationalDays: OperationalDaySlots[];
  operationalDate?: { startDate: string; endDate: string };
  /** Those of the chosen weekday. */
  validOpDay?: OperationalDaySlots;
}

export interface EventServiceState {
  id: string;
  serviceName: string;
  allowFutureBooking: boolean;
  shortDesc?: string;
  expiry: ExpiryType;
  serviceCategories: ServiceCategoryState[];
  serviceDetails: string[];
  priority?: number;
}

type Entry = { hour: BusinessHourResp; category: CategoriesResp };

const weekdaysOf = (hour: BusinessHourResp) => [...hour.operationalDays].sort();

/** Groups in the order of their keys; within a group the order stays. */
function sortedGroups(entries: readonly Entry[], keyOf: (entry: Entry) => string) {
  const keys = [...new Set(entries.map(keyOf))].sort((a, b) => a.localeCompare(b));
  return keys.map(key => entries.filter(entry => keyOf(entry) === key) as [Entry, ...Entry[]]);
}

function generateSlotData(hours: readonly BusinessHourResp[]): OperationalDaySlots {
  const [first] = hours;
  const open = first?.specialDayType === 'Closed' ? [] : hours;
  return {
    operationalDays: first ? weekdaysOf(first) : [],
    slot: open.map(({ id, slot = '' }) => ({ bhourId: id, slot })).filter(({ slot }) => slot.trim()),
    timeIntervals: open
      .map(({ id, startTime = '', endTime = '' }) => ({ bhourId: id, startTime, endTime }))
      .filter(({ startTime, endTime }) => (startTime + endTime).trim()),
  };
}

function offerOf({ hour, category }: Entry): CategoryOffer {
  const { availableSeats, allowedSeats, bookedSeats, maxSelection, inclusionPoints = [] } = category;
  return {
    bhourId: hour.id,
    availableSeats,
    allowedSeats,
    bookedSeats,
    maxSelection,
    isClosed: category.isClosed || hour.specialDayType === 'Closed',
    categoryDetails: inclusionPoints,
    peopleCategories: category.peopleCategories.map(({ id, name, pricePerUnit, iconUrl }) => ({
      peopleCategoryId: id,
      peopleCategoryName: name,
      pricePerUnit: Math.ceil(pricePerUnit),
      iconUrl,
    })),
  };
}

function categoryStateOf(entries: [Entry, ...Entry[]], weekday: string): ServiceCategoryState {
  const [first] = entries;
  const range = first.hour.operationalDate;
  const operationalDays = sortedGroups(entries, ({ hour }) => weekdaysOf(hour).join(',')).map(group =>
    generateSlotData(group.map(({ hour }) => hour)),
  );
  return {
    ...offerOf(first),
    categoryId: first.category.id,
    categoryName: first.category.name,
    offers: entries.map(offerOf),
    operationalDays,
    operationalDate: range && { startDate: range.startDate, endDate: range.eneDate },
    validOpDay: operationalDays.find(group => group.operationalDays.includes(weekday)),
  };
}

/**
 * Turns the backend's hours with their categories into categories with their
 * hours, as the rider chooses them.
 */
function transformRespToStateDatav2(service: TicketServiceResp, weekday: string): EventServiceState {
  const { id, name, allowFutureBooking, shortDesc, expiry, serviceDetails = [], priority } = service;
  const entries = service.businessHours.flatMap(hour =>
    hour.categories.map(category => ({ hour, category })),
  );
  return {
    id,
    serviceName: name,
    allowFutureBooking,
    shortDesc,
    expiry,
    serviceDetails,
    priority,
    serviceCategories: sortedGroups(entries, ({ category }) => category.id).map(group =>
      categoryStateOf(group, weekday),
    ),
  };
}

/** The services that can be booked for a day, with only that day's business hours. */
export function servicesOn(date: string, answer: readonly TicketServiceResp[]) {
  const isOffered = ({ slot, endTime, operationalDate, operationalDays, startTime }: BusinessHourResp) =>
    getFilteredSlotsV2(slot, endTime, operationalDate, operationalDays, date, startTime);
  return answer
    .filter(({ allowFutureBooking }) => allowFutureBooking || date === todayInIndia())
    .map(service =>
      transformRespToStateDatav2(
        { ...service, businessHours: service.businessHours.filter(isOffered) },
        weekdayOf(date),
      ),
    )
    .filter(({ serviceCategories }) => serviceCategories.length > 0);
}

export const extractOperationalDays = (services: readonly TicketServiceResp[]) =>
  [
    ...new Set(services.flatMap(({ businessHours }) => businessHours.flatMap(hour => hour.operationalDays))),
  ].sort();

/** The lowest price that isn't free; 0 when all are. */
export function findMinPriceCategory(categories: readonly ServiceCategoryState[] = []) {
  const prices = categories
    .flatMap(({ offers }) =>
      offers.flatMap(offer => offer.peopleCategories.map(({ pricePerUnit }) => pricePerUnit)),
    )
    .filter(price => price > 0);
  return prices.length > 0 ? Math.min(...prices) : 0;
}

/** Where there are slots, the counts wait until one is chosen. */
export const shouldDisplayIncDscView = (validOpDay?: OperationalDaySlots, businessHourId?: string) =>
  !validOpDay?.slot.length || !!businessHourId;
