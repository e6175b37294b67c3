import type { EstimateSection } from '../cards/find-estimate';
import type { PricingItem } from '../pricing/pricing-item';
import { bookAnyGroup, buildAmbulanceServiceObject, buildBookAnyObject } from './grouped-cards';
import { isAmbulance } from './service-tiers';
import { buildTripModeGroups } from './trip-mode-groups';

type Items = readonly PricingItem[];

export interface OptionContext {
  isPetRide: boolean;
  /** The rider came for an ambulance. */
  isAmbulanceWanted: boolean;
  isBusinessTrip: boolean;
  /** Service tiers in the order in which business trips list them. */
  businessOrder: readonly string[];
  isZoneWithGates?: boolean;
  bookAnyPosition: number;
}

const takesPets = ({ fareBreakup }: PricingItem) => fareBreakup.some(({ title }) => title === 'PET_CHARGES');

/** Leaves out what the rider doesn't come for. Without a vehicle that takes pets, all are shown. */
export function filterPricingItems(
  items: Items,
  { isPetRide, isAmbulanceWanted }: Pick<OptionContext, 'isPetRide' | 'isAmbulanceWanted'>,
): Items {
  const wanted = items.filter(item => isAmbulance(item) === isAmbulanceWanted);
  const withPets = isPetRide ? wanted.filter(takesPets) : [];
  return withPets.length > 0 ? withPets : wanted;
}

/** Sorts business trips by `businessOrder`. Tiers that it doesn't name come last, in the order they had. */
function sortByBusinessOrder(items: Items, { isBusinessTrip, businessOrder }: OptionContext): Items {
  if (!isBusinessTrip || businessOrder.length === 0) return items;
  const rank = ({ serviceTierType }: PricingItem) => {
    const index = businessOrder.indexOf(serviceTierType ?? '');
    return index < 0 ? businessOrder.length : index;
  };
  return [...items].sort((a, b) => rank(a) - rank(b));
}

/** The options that fit the rider, in the order of the list. */
export const offeredItems = (items: Items, context: OptionContext): Items =>
  sortByBusinessOrder(
    buildTripModeGroups(filterPricingItems(items, context), context.isZoneWithGates),
    context,
  );

/** The cards of the list: one for each option, and one for each group of options. */
export function buildPricingItemSections(items: Items, context: OptionContext): EstimateSection[] {
  if (items.length === 0) return [];
  const offered = offeredItems(items, context);
  const cards = [
    ...offered,
    ...buildAmbulanceServiceObject(items, items.filter(isAmbulance), context.isAmbulanceWanted),
  ];
  const bookAny = buildBookAnyObject(bookAnyGroup(offered));
  if (bookAny) cards.splice(context.bookAnyPosition, 0, bookAny);
  return [{ type: 'NORMAL', data: cards }];
}
