import {
  selectFareProductType,
  selectIsPetRide,
  selectPickupTime,
  selectSearchedSource,
} from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { getTranslationString } from '@/i18n/translate';
import { chosenCard } from '../options/card-choice';
import { pictureOf } from '../options/card-pictures';
import { buildPricingItemSections } from '../options/estimate-sections';
import { bookAnyGroup } from '../options/grouped-cards';
import { priceToShow } from '../options/price-display';
import { AMBULANCE_SERVICE, BOOK_ANY, canBeBooked } from '../options/service-tiers';
import type { PricingItem } from '../pricing-item';
import { chosenItems, type SearchRecord } from '../search-record';
import type { EstimateCard } from '../sheet/CardEstimates';
import { fareText } from '../sheet/fare-text';
import { countRidesAbove } from '../sheet/find-estimate';
import { clockText, scheduleFor } from '../sheet/schedule-for';
import { useArrivalTimes } from './use-arrival-times';

export interface RideOption {
  item: PricingItem;
  card: EstimateCard;
}

const nameOf = ({ serviceTierName, serviceTierShortDesc, agencyName }: PricingItem) => {
  if (serviceTierName === BOOK_ANY) return getTranslationString('BookAnyTitle');
  if (serviceTierName === AMBULANCE_SERVICE) return getTranslationString('AmbulanceTitle');
  const name = serviceTierName || serviceTierShortDesc;
  return agencyName ? `${name} · ${agencyName}` : name;
};

/** What the chosen options are called in "book …". */
function chosenNameOf(card: PricingItem | undefined, chosen: readonly PricingItem[]) {
  if (card?.serviceTierName === BOOK_ANY) return getTranslationString('AnyRide');
  const [first] = chosen;
  return card && (chosen.length === 1 && first ? nameOf(first) : nameOf(card));
}

/** The options of a search as the rider sees them, and which of them is chosen. */
export function useRideOptions(search: SearchRecord) {
  const { pricingItems, selectedItemIds, tripTypeSelection: tripType } = search;
  const isPetRide = useAppSelector(selectIsPetRide);
  const product = useAppSelector(selectFareProductType);
  const source = useAppSelector(selectSearchedSource);
  const isAmbulanceClicked = useAppSelector(({ session }) => session.ambulanceServiceClicked);
  const { businessEstimatedOrder } = useAppSelector(selectAppConfig).flowConfig.businessProfileConfig;
  const { bookAnyPosition } = useAppSelector(selectNewFeatureFlags).estimateCardsPositionConfig;
  const pickupTime = useAppSelector(selectPickupTime);
  const arrivalOf = useArrivalTimes();
  const now = Date.now();
  const isForLater = scheduleFor(pickupTime, now).kind === 'at';
  const tripSeconds = search.searchRequest?.routeInfo?.duration;

  const sections = buildPricingItemSections(pricingItems, {
    isPetRide,
    isAmbulanceWanted: isAmbulanceClicked || product === 'AMBULANCE',
    isBusinessTrip: tripType === 'BUSINESS',
    businessOrder: businessEstimatedOrder,
    isZoneWithGates: source?.specialLocation?.fetchAllGateFareProduct,
    bookAnyPosition,
  });
  const cards = sections.flatMap(({ data }) => data);
  const chosen = chosenItems(pricingItems, selectedItemIds);
  const highlighted = chosenCard(cards, chosen);
  const group = bookAnyGroup(pricingItems);

  const detailOf = (item: PricingItem) => {
    if (item.serviceTierName === BOOK_ANY) return getTranslationString('BookAnyDescription');
    const minutes = isForLater ? undefined : arrivalOf(item.serviceTierType);
    if (minutes === undefined) return item.serviceTierShortDesc;
    if (!tripSeconds) return getTranslationString('MinutesAway', [minutes]);
    const dropTime = clockText(new Date(now + (minutes * 60 + tripSeconds) * 1000));
    return getTranslationString('MinutesAndDropTime', [minutes, dropTime]);
  };
  const options = cards.map((item): RideOption => {
    const price = priceToShow(item, { isPetRide, tripType });
    const { currency } = item.estimatedFareWithCurrency;
    const { costBefore } = price;
    return {
      item,
      card: {
        key: (item.serviceTierType ?? item.serviceTierName ?? item.id).toLowerCase().replace(/\s+/g, '_'),
        name: nameOf(item),
        detail: detailOf(item),
        picture: pictureOf(item, group),
        seats: item.minVehicleServiceTierSeatingCapacity,
        fare: fareText(price, currency),
        fareBefore:
          costBefore === undefined
            ? undefined
            : fareText({ discountedCost: costBefore, discountedToCost: costBefore }, currency),
        isSelected: item === highlighted,
        canBeBooked: canBeBooked(item),
      },
    };
  });
  return {
    options,
    chosen,
    chosenName: chosenNameOf(highlighted, chosen),
    ridesAbove: countRidesAbove(sections, chosen),
  };
}
