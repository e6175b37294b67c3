import type { LegInfo } from '@/api/entities/transit/journeys';
import type { CategoryInfoResponse } from '@/api/entities/transit/transit-bookings';
import type { MultimodalTravelMode } from '@/api/enums/api-enums';
import type { CategoryChoice } from '../../endpoints/booking-records';

export type Categories = readonly CategoryInfoResponse[];
export type CategoryName = CategoryInfoResponse['categoryName'];
/** How many passengers of each category, in the order in which they were first chosen. */
export type Selections = Readonly<Record<string, number>>;

export interface LegCategorySelection {
  legOrder: number;
  travelMode: MultimodalTravelMode;
  categories: Categories;
  selections: Selections;
  fixedPrice: boolean;
  /** Paid on the way, as a taxi is. */
  cashPayment: boolean;
  passApplicable: boolean;
}

export const TICKET_CAPS = { subway: 4, default: 5 };

export const getMaxTicketsForLeg = (isSubway: boolean, limits = TICKET_CAPS) =>
  isSubway ? limits.subway : limits.default;

export const extractCategories = ({
  legExtraInfo: { contents },
}: Pick<LegInfo, 'legExtraInfo'>): Categories => ('categories' in contents && contents.categories) || [];

export const countOf = (selections: Selections) =>
  Object.values(selections).reduce((sum, count) => sum + count, 0);

/** As many of the passengers as there is room for; one at least. */
function withinRoom(selections: Selections, room: number): Selections {
  let left = Math.max(1, room);
  const fitting = Object.entries(selections).map(([name, count]) => {
    const taken = Math.min(count, left);
    left -= taken;
    return [name, taken] as const;
  });
  return Object.fromEntries(fitting.filter(([, count]) => count > 0));
}

export function getDefaultCategory(categories: Categories, gender?: string) {
  const named = (name: CategoryName) => categories.find(({ categoryName }) => categoryName === name);
  return named(gender === 'FEMALE' ? 'FEMALE' : 'MALE') ?? named('ADULT') ?? categories.at(0);
}

export function defaultSelections(categories: Categories, gender?: string, quantity = 1): Selections {
  const category = getDefaultCategory(categories, gender);
  return category ? { [category.categoryName]: quantity } : {};
}

/**
 * The same passengers in another vehicle, as far as there is room. Where one of them has no fare of their
 * own, all travel at the one that suits the rider.
 */
export function passengersIn(
  categories: Categories,
  { selections, gender, room }: { selections: Selections; gender: string | undefined; room: number },
): Selections {
  const isOnSale = (name: string) => categories.some(({ categoryName }) => categoryName === name);
  const areOnSale = Object.keys(selections).every(isOnSale);
  return withinRoom(
    areOnSale ? selections : defaultSelections(categories, gender, countOf(selections)),
    room,
  );
}

/** One passenger more or less. Taking the last one away leaves one of the default category. */
export function handleCategoryQuantityChange(
  selections: Selections,
  name: CategoryName,
  increment: boolean,
  categories: Categories,
  gender?: string,
  cap = Number.POSITIVE_INFINITY,
): Selections {
  if (increment && countOf(selections) >= cap) return selections;
  const quantity = (selections[name] ?? 0) + (increment ? 1 : -1);
  if (quantity > 0) return { ...selections, [name]: quantity };
  const { [name]: _removed, ...others } = selections;
  return Object.keys(others).length > 0 ? others : defaultSelections(categories, gender);
}

/**
 * One passenger more or less of a category, where each chosen seat keeps its passenger: who is added takes
 * the place of another, and who is taken away becomes one of the default category.
 */
export function exchangePassenger(
  selections: Selections,
  name: CategoryName,
  increment: boolean,
  categories: Categories,
  gender?: string,
): Selections {
  const usual = getDefaultCategory(categories, gender)?.categoryName;
  const others = [usual, ...categories.map(({ categoryName }) => categoryName)].filter(each => each !== name);
  const other = others.find(each => each && (!increment || selections[each]));
  const [from, to] = increment ? [other, name] : [name, other];
  if (!from || !to || !selections[from]) return selections;
  const exchanged = { ...selections, [from]: selections[from] - 1, [to]: (selections[to] ?? 0) + 1 };
  return Object.fromEntries(Object.entries(exchanged).filter(([, count]) => count > 0));
}

export const createLegCategorySelection = (
  categories: Categories,
  selections: Selections,
  legOrder: number,
  travelMode: MultimodalTravelMode,
  { fixedPrice = false, cashPayment = false, passApplicable = false } = {},
): LegCategorySelection => ({
  categories,
  selections,
  legOrder,
  travelMode,
  fixedPrice,
  cashPayment,
  passApplicable,
});

/** The only ticket leg, if one stepper in the footer is enough for it: one category, and not by train. */
export function getInlineTicketStepperLeg(legs: readonly LegCategorySelection[]) {
  const [leg, another] = legs.filter(({ travelMode }) => travelMode !== 'Walk' && travelMode !== 'Taxi');
  return !another && leg?.travelMode !== 'Subway' && leg?.categories.length === 1 ? leg : undefined;
}

/** A selection as the backend takes it. Chosen seats are handed out in turn. */
export function categoryChoices(
  { categories, selections }: Pick<LegCategorySelection, 'categories' | 'selections'>,
  seatIds?: readonly string[],
) {
  const freeSeats = seatIds && [...seatIds];
  return categories.flatMap(({ categoryId, categoryName }): CategoryChoice | [] => {
    const quantity = selections[categoryName];
    return quantity ? { quoteCategoryId: categoryId, quantity, seatIds: freeSeats?.splice(0, quantity) } : [];
  });
}
