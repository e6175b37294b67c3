import { use } from 'react';
import {
  selectFareProductType,
  selectIsPetRide,
  selectPickupTime,
  selectSearchedSource,
} from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { CurrentLanguage, getTranslationString } from '@/i18n/translate';
import { chosenCard, optionsBehind } from '../options/card-choice';
import { pictureOf } from '../options/card-pictures';
import { buildPricingItemSections, offeredItems } from '../options/estimate-sections';
import { bookAnyGroup } from '../options/grouped-cards';
import { priceToShow } from '../options/price-display';
import { AMBULANCE_SERVICE, BOOK_ANY, canBeBooked, isAmbulance } from '../options/service-tiers';
import type { PricingItem } from '../pricing/pricing-item';
import { chosenItems, type SearchRecord } from '../record/search-record';
import type { EstimateCard } from '../sheet/CardEstimates';
import { fareText } from '../sheet/fare-text';
import { countRidesAbove } from '../sheet/find-estimate';
import { clockText, scheduleFor } from '../sheet/schedule-for';
import { useArrivalTimes } from './use-arrival-times';

export interface RideOption {
  item: PricingItem;
  card: EstimateCard;
  /** What a press on the card chooses. */
  behind: readonly PricingItem[];
}

const nameOf = ({ serviceTierName, serviceTierShortDesc, agencyName }: PricingItem) => {
  if (serviceTierName === BOOK_ANY) return getTranslationString('BookAnyTitle');
  if (serviceTierName === AMBULANCE_SERVICE) return getTranslationString('AmbulanceTitle');
  const name = serviceTierName || serviceTierShortDesc;
  return agencyName ? `${name} · ${agencyName}` : name;
};

/** What the chosen options are called in "book …". */
function chosenNameOf([first, ...others]: readonly PricingItem[]) {
  if (!first) return undefined;
  if (others.length === 0) return nameOf(first);
  return getTranslationString(isAmbulance(first) ? 'AmbulanceTitle' : 'AnyRide');
}

/** The options of a search as the rider sees them, and which of them is chosen. */
export function useRideOptions(search: SearchRecord) {
  'use no memo'; // Its texts change with the language, which the compiler can't see.
  use(CurrentLanguage);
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

  const wishes = {
    isPetRide,
    isAmbulanceWanted: isAmbulanceClicked || product === 'AMBULANCE',
    isBusinessTrip: tripType === 'BUSINESS',
    businessOrder: businessEstimatedOrder,
    isZoneWithGates: source?.specialLocation?.fetchAllGateFareProduct,
    bookAnyPosition,
  };
  const sections = buildPricingItemSections(pricingItems, wishes);
  const cards = sections.flatMap(({ data }) => data);
  const chosen = chosenItems(pricingItems, selectedItemIds);
  const highlighted = chosenCard(cards, chosen);
  const bookAny = bookAnyGroup(offeredItems(pricingItems, wishes));

  const detailOf = (item: PricingItem) => {
    if (item.serviceTierName === BOOK_ANY) return getTranslationString('BookAnyDescription');
    const minutes = isForLater ? undefined : arrivalOf(item.serviceTierType);
    if (minutes === undefined) return item.serviceTierShortDesc;
    if (!tripSeconds || item.tripCategory === 'Rental') return getTranslationString('MinutesAway', [minutes]);
    const dropTime = clockText(new Date(now + (minutes * 60 + tripSeconds) * 1000));
    return getTranslationString('MinutesAndDropTime', [minutes, dropTime]);
  };
  const options = cards.map((item): RideOption => {
    const price = priceToShow(item, { isPetRide, tripType });
    const { currency } = item.estimatedFareWithCurrency;
    return {
      item,
      behind: optionsBehind(item, pricingItems, bookAny),
      card: {
        key: (item.serviceTierType ?? item.serviceTierName ?? item.id).toLowerCase().replace(/\s+/g, '_'),
        name: nameOf(item),
        detail: detailOf(item),
        picture: pictureOf(item, bookAny),
        seats: item.minVehicleServiceTierSeatingCapacity,
        luggage: item.minLuggageCapacity,
        fare: fareText(price.discountedCost, price.discountedToCost, currency),
        fareBefore: price.hasDiscount
          ? fareText(price.adjustedCost, price.adjustedToCost, currency)
          : undefined,
        isSelected: item === highlighted,
        canBeBooked: canBeBooked(item),
      },
    };
  });
  return {
    options,
    chosen,
    chosenName: highlighted && chosenNameOf(chosen),
    ridesAbove: countRidesAbove(sections, chosen),
  };
}
