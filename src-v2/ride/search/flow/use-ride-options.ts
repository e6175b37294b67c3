/*
 * Turns the pricing items of a search into the cards of the ride list, with their texts, fares,
 * arrival times and the current choice. The preferences are gathered into one context, which
 * decides the sections; these are flattened into cards, and the chosen ids are matched to one of
 * them. Each card then looks up the pricing items behind it, which supply its ids and its fare.
 * The hook keeps no state of its own: it works everything out on each render from the search it is
 * given and the store.
 */
import { use } from 'react';
import {
  selectIsAmbulanceWanted,
  selectIsRentalSearch,
  selectPickupTime,
  selectSearchedSource,
} from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { CurrentLanguage, getTranslationString } from '@/i18n/translate';
import type { EstimateCard } from '../cards/estimate-card';
import { countRidesAbove } from '../cards/find-estimate';
import { chooseRideTexts } from '../choose-ride-texts';
import { chosenCard, optionsBehind } from '../options/card-choice';
import { pictureOf, pictureUrlOf } from '../options/card-pictures';
import { buildPricingItemSections, filterPricingItems, offeredItems } from '../options/estimate-sections';
import { bookAnyGroup } from '../options/grouped-cards';
import { fareOfCard } from '../options/price-display';
import {
  AMBULANCE_SERVICE,
  BOOK_ANY,
  canBeBooked,
  isAmbulance,
  isWomenDriverTier,
} from '../options/service-tiers';
import { twoWaysOf } from '../options/trip-mode-groups';
import { type PricingItem, TripMode } from '../pricing/pricing-item';
import { chosenItems, type SearchRecord } from '../record/search-record';
import { clockText, scheduleFor } from '../time/schedule-for';
import { useArrivalTimes } from './use-arrival-times';
import { useFareBasis } from './use-fare-basis';

export interface RideOption {
  item: PricingItem;
  card: EstimateCard;
  /** The card stands for a pickup at the gate and for the taxi queue. */
  hasTwoWays: boolean;
}

/**
 * A tier "Cab" of agency "Metro" becomes "Cab · Metro". The card's title passes no agency, so it
 * stays "Cab".
 */
const nameOf = ({ serviceTierName, serviceTierShortDesc, agencyName }: PricingItem) => {
  if (serviceTierName === BOOK_ANY) return getTranslationString('BookAnyTitle');
  if (serviceTierName === AMBULANCE_SERVICE) return getTranslationString('AmbulanceTitle');
  const name = serviceTierName || serviceTierShortDesc;
  return agencyName ? `${name} · ${agencyName}` : name;
};

/** What the chosen options are called in "book …". */
function chosenNameOf([first, ...others]: readonly PricingItem[]) {
  // With several options the first one decides between the ambulance title and the general one.
  if (!first) return undefined;
  if (others.length === 0) return nameOf(first);
  return getTranslationString(isAmbulance(first) ? 'AmbulanceTitle' : 'AnyRide');
}

/** The options of a search as the rider sees them, and which of them is chosen. */
export function useRideOptions(search: SearchRecord) {
  'use no memo'; // Its texts change with the language, which the compiler can't see.
  // The value isn't used: reading it makes the component render again when the language changes.
  use(CurrentLanguage);
  const { pricingItems, selectedItemIds } = search;
  const fareBasis = useFareBasis(search);
  const { isPetRide, tripType } = fareBasis;
  const source = useAppSelector(selectSearchedSource);
  const isRentalSearch = useAppSelector(selectIsRentalSearch);
  const isAmbulanceWanted = useAppSelector(selectIsAmbulanceWanted);
  const { businessEstimatedOrder } = useAppSelector(selectAppConfig).flowConfig.businessProfileConfig;
  const { bookAnyPosition } = useAppSelector(selectNewFeatureFlags).estimateCardsPositionConfig;
  const pickupTime = useAppSelector(selectPickupTime);
  const arrivalOf = useArrivalTimes();
  const now = serverNow();
  // Arrival minutes describe drivers who are nearby now, so `detailOf` leaves them out for a
  // scheduled ride.
  const isForLater = scheduleFor(pickupTime, now).kind === 'at';
  const tripSeconds = search.searchRequest?.routeInfo?.duration;

  const context = {
    isPetRide,
    isAmbulanceWanted,
    isBusinessTrip: tripType === 'BUSINESS',
    businessOrder: businessEstimatedOrder,
    isZoneWithGates: source?.specialLocation?.fetchAllGateFareProduct,
    bookAnyPosition,
  };
  const sectionData = buildPricingItemSections(pricingItems, context);
  const cards = sectionData.flatMap(({ data }) => data);
  const chosen = chosenItems(pricingItems, selectedItemIds);
  const selectedCard = chosenCard(cards, chosen);
  // Worked out once for the whole list, as each card needs it for its ids and its picture.
  const bookAnyPricingItems = bookAnyGroup(offeredItems(pricingItems, context));

  const detailOf = (item: PricingItem) => {
    if (item.serviceTierName === BOOK_ANY) return getTranslationString('BookAnyDescription');
    // Outside a rental search the rider hasn't asked for hourly hire, so the card says it first.
    // An empty short description is filtered out, which avoids a dangling dot.
    if (item.tripCategory === 'Rental' && !isRentalSearch)
      return [getTranslationString(chooseRideTexts.ByTheHour), item.serviceTierShortDesc]
        .filter(Boolean)
        .join(' · ');
    const minutes = isForLater ? undefined : arrivalOf(item.serviceTierType);
    if (minutes === undefined) return item.serviceTierShortDesc;
    // A rental has no drop time to foretell, and without a route duration none can be worked out.
    if (!tripSeconds || item.tripCategory === 'Rental') return getTranslationString('MinutesAway', [minutes]);
    // The driver's approach and the trip are added in seconds, then turned into milliseconds. With
    // 4 minutes and a trip of 900 seconds, 240 + 900 = 1140 seconds, so the drop is 19 minutes
    // from now.
    const dropTime = clockText(new Date(now + (minutes * 60 + tripSeconds) * 1000));
    return getTranslationString('MinutesAndDropTime', [minutes, dropTime]);
  };
  const fitting = filterPricingItems(pricingItems, context);
  const options = cards.map((item): RideOption => {
    const behind = optionsBehind(item, pricingItems, bookAnyPricingItems);
    // Set only when the card stands for exactly one option and can't be expanded. The two ways and
    // the rate card depend on it, since both belong to a single option.
    const only = behind.length === 1 && !item.expandedData ? behind[0] : undefined;
    const ways = only && context.isZoneWithGates ? twoWaysOf(only, fitting) : [];
    // The first list that isn't empty supplies the fare: the two ways, then the options behind the
    // card, then the card's own item.
    const priced = [ways, behind].find(({ length }) => length > 0) ?? [item];
    const isSelected = item === selectedCard;
    // Inside an expanded card a single option is marked as picked; with several chosen, none is.
    const pickedId = chosen.length === 1 ? chosen[0]?.id : undefined;
    // Operators can have a tip chosen for the rider, who has to see it before booking.
    const tip = (isSelected && chosen[0]?.tripMode === TripMode.DynamicOffer && search.customerTip) || 0;
    // A tip of 0 is formatted too, but `detail` then shows the usual text instead.
    const tipText = formatCurrencyWithSymbol(tip, item.estimatedFareWithCurrency.currency);
    return {
      item,
      hasTwoWays: ways.length > 0,
      card: {
        key: (item.serviceTierType ?? item.serviceTierName ?? item.id).toLowerCase().replace(/\s+/g, '_'),
        itemIds: behind.map(({ id }) => id),
        title: nameOf({ ...item, agencyName: undefined }),
        agencyName: item.agencyName,
        name: nameOf(item),
        description: item.serviceTierShortDesc,
        detail: tip ? getTranslationString(chooseRideTexts.WithTip, [tipText]) : detailOf(item),
        picture: pictureOf(item, bookAnyPricingItems),
        pictureUrl: pictureUrlOf(item),
        seats: item.minVehicleServiceTierSeatingCapacity,
        luggage: item.minLuggageCapacity,
        ...fareOfCard(priced, fareBasis, tip),
        isSelected,
        canBeBooked: canBeBooked(item),
        hasRateCard: !!only?.fareBreakup.length,
        isWomenDriverTier: isWomenDriverTier(item),
        choices: isSelected && item.expandedData ? { options: item.expandedData, pickedId } : undefined,
      },
    };
  });
  // `chosenName` stays undefined when no card matches the choice, even if `chosen` still holds
  // options.
  return {
    options,
    chosen,
    chosenName: selectedCard && chosenNameOf(chosen),
    ridesAbove: countRidesAbove(sectionData, chosen),
  };
}
