import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { decodeGetQuotesRes, type GetQuotesRes } from '@/api/entities/rides/ride-search';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { useAppSelector } from '@/app/store/hooks';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { Text } from '@/design/text/Text';
import type { ChosenOffer } from '@/offers/fares/offer-fares';
import { OptionRateCard } from '@/ride/fares/OptionRateCard';
import { pictureOf } from '@/ride/search/options/card-pictures';
import { fareOfCard } from '@/ride/search/options/price-display';
import { convertEstimateToPricingItem } from '@/ride/search/pricing/convert-to-pricing-item';
import type { PricingItem } from '@/ride/search/pricing/pricing-item';
import { selectSearch } from '@/ride/search/record/search-selectors';
import { parseGateArea } from '@/ride/search/request/pickup-gates';
import { itemsAtGate } from '@/ride/search/request/process-pricing-items';
import { type Choice, LegChoice } from '../../journey/changes/LegChoice';
import { ALWAYS_FRESH, type LegSheetProps } from '../../journey/changes/leg-sheet-props';
import { planningTexts } from '../../journey/planning-texts';

const { useTaxiLegEstimatesQuery } = api.injectEndpoints({
  endpoints: build => ({
    /**
     * The results of a taxi leg's own ride search. Unlike those of the rider's search,
     * they change nothing in the store.
     */
    taxiLegEstimates: build.query<GetQuotesRes, string>({
      query: searchId => url`/rideSearch/${searchId}/results?allowMultiple=true`,
      transformResponse: answer(decodeGetQuotesRes),
    }),
  }),
});

const ASK_AGAIN_MS = 2000;
/** A ride search that has found nothing by then finds nothing. */
const MOST_TRIES = 10;

/** What the ride costs with the offer that it is booked with, and without it. */
function Fare({ item, offer }: { item: PricingItem; offer: ChosenOffer }) {
  const { fare, fareBefore } = fareOfCard([item], { ...offer, isPetRide: false, countsOffers: true });
  return (
    <View style={{ alignItems: 'flex-end' }}>
      <Text textWithoutTranslation={fare} type="callout" />
      {fareBefore && (
        <Text
          textWithoutTranslation={fareBefore}
          type="body-6"
          tone="muted"
          style={{ textDecorationLine: 'line-through' }}
        />
      )}
    </View>
  );
}

/** A journey meets its ride at one gate of an airport: that of the vehicle it was planned with. */
function atGateOfJourney(items: readonly PricingItem[], currentId: string | undefined) {
  const current = items.find(({ id }) => id === currentId) ?? items[0];
  const gate = parseGateArea(current?.area);
  return gate ? itemsAtGate(gate.gateId, items) : items;
}

/**
 * The vehicles for a taxi leg, and the rate card of the one that was pressed twice, as in a ride search. A
 * new leg's ride search may still be running, so an empty answer is asked for again.
 */
export function useTaxiChoices(
  searchId: string,
  currentId: string | undefined,
  onConfirm: (estimateId: string) => void,
) {
  const query = useTaxiLegEstimatesQuery(searchId, ALWAYS_FRESH);
  const { selectedOfferId, appliedCouponState } = useAppSelector(state => selectSearch(state, searchId));
  const [rated, setRated] = useState<PricingItem>();
  const [triesLeft, setTriesLeft] = useState(MOST_TRIES);
  const { isFetching, isError } = query;
  const hasNone = query.currentData?.estimates.length === 0;
  const isSearchedFor = hasNone && !isFetching && !isError && triesLeft > 0;
  const askAgain = useEffectEvent(() => {
    setTriesLeft(triesLeft - 1);
    void query.refetch();
  });
  useEffect(() => {
    if (!isSearchedFor) return undefined;
    const timer = setTimeout(() => askAgain(), ASK_AGAIN_MS);
    return () => clearTimeout(timer);
  }, [isSearchedFor]);

  const isUnknown = isFetching || isSearchedFor || (hasNone && isError);
  const found = query.currentData?.estimates.flatMap(each => convertEstimateToPricingItem(each) ?? []);
  const items = isUnknown || !found ? undefined : atGateOfJourney(found, currentId);
  const data = items?.map(
    (item): Choice => ({
      id: item.id,
      picture: (
        <View style={{ width: 64, height: 40 }}>
          <DrawnPicture name={pictureOf(item, [])} />
        </View>
      ),
      title: item.serviceTierName ?? item.serviceTierShortDesc ?? '',
      subtitle: item.serviceTierShortDesc,
      fare: <Fare item={item} offer={{ selectedOfferId, appliedCouponState }} />,
      onPressAgain: () => setRated(item),
      onConfirm: () => onConfirm(item.id),
    }),
  );
  const rateCard = rated && (
    <OptionRateCard item={rated} searchId={searchId} isPetRide={false} onClose={() => setRated(undefined)} />
  );
  return { ...query, data, items, rateCard };
}

export function TaxiChoice({ leg, mpDispatch }: LegSheetProps) {
  const query = useTaxiChoices(leg.searchId, leg.pricingId, estimateId =>
    mpDispatch({ type: 'CONFIRM_CHANGE_VEHICLE', legOrder: leg.order, estimateId }),
  );
  return (
    <>
      <LegChoice
        titleKey={planningTexts.ChangeVehicle}
        query={query}
        currentId={leg.pricingId}
        onClose={() => mpDispatch({ type: 'CLOSE_SHEET' })}
      />
      {query.rateCard}
    </>
  );
}
