/*
 * Lets the rider swap the vehicle type of a booked trip for another one on offer. The quotes are
 * fetched for the booking, turned into pricing items, filtered and drawn as cards of which one can
 * be chosen. The confirm button sends the chosen item's id as the quote through `changeTrip`,
 * which also fetches the booking again. Success closes the sheet, while a failure is shown above
 * the button and leaves the choice in place for another try.
 */
import { useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import type { GetQuotesRes } from '@/api/entities/rides/ride-search';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { dispatch } from '@/app/store/store';
import { useRide } from '@/booking/use-ride';
import { Button } from '@/design/button/Button';
import { findDrawnPicture } from '@/design/pictures/drawn-picture-names';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { bookedFareText } from '../../fares/payment-text';
import { CardEstimates } from '../../search/cards/CardEstimates';
import { CardEstimatesShimmer } from '../../search/cards/CardEstimatesShimmer';
import type { EstimateCard } from '../../search/cards/estimate-card';
import { filterPricingItems } from '../../search/options/estimate-sections';
import { type FareBasis, fareOfCard } from '../../search/options/price-display';
import { canBeBooked } from '../../search/options/service-tiers';
import { applyAgencyRule } from '../../search/pricing/agency-names';
import {
  convertEstimateToPricingItem,
  convertQuoteToPricingItem,
} from '../../search/pricing/convert-to-pricing-item';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { processPricingItems } from '../../search/request/process-pricing-items';
import { changeTexts as texts } from '../../shared/changes/change-texts';
import { ChangeFailure } from './ChangeFailure';
import { changeApi } from './change-endpoints';
import { changeTrip } from './change-trip';
import { useChangeFailure } from './use-change-failure';

/**
 * Estimates and quotes are brought into one form, so that the same steps serve both. The booked
 * tier is taken out before the agency rule is applied, so that rule sees only the tiers the rider
 * could move to.
 */
function otherTiersOf({ estimates, quotes }: GetQuotesRes, isPetRide: boolean, bookedTier?: string) {
  const items = [...estimates.map(convertEstimateToPricingItem), ...quotes.map(convertQuoteToPricingItem)];
  // The converters can give null, which has to be gone before the items are processed.
  const offered = processPricingItems(
    items.filter(item => item !== null),
    { source: null, toastMessage: '', dispatch },
  );
  const fitting = filterPricingItems(offered, { isPetRide, isAmbulanceWanted: false });
  return applyAgencyRule(fitting.filter(item => item.serviceTierType !== bookedTier));
}

/**
 * Draws a single item as a card, though the card type and `fareOfCard` take several. An item
 * without an agency name shows its short description alone, with no stray dot, because empty parts
 * are dropped before joining. A tier without a drawn picture of its own gets the sedan.
 */
const cardOf = (item: PricingItem, basis: FareBasis, isSelected: boolean): EstimateCard => ({
  key: item.serviceTierType ?? item.id,
  itemIds: [item.id],
  title: item.serviceTierName ?? '',
  name: item.serviceTierName ?? '',
  description: item.serviceTierShortDesc,
  detail: [item.agencyName, item.serviceTierShortDesc].filter(Boolean).join(' · '),
  picture: findDrawnPicture(item.serviceTierType ?? '') ?? 'sedan',
  seats: item.maxVehicleServiceTierSeatingCapacity,
  ...fareOfCard([item], basis),
  isSelected,
  canBeBooked: canBeBooked(item),
  hasRateCard: false,
  isWomenDriverTier: false,
});

const NARROW_SCREEN = 390;
/** Room for the title, a failure and the button, which stay in sight while the list scrolls. */
const AROUND_LIST = 320;

/**
 * Made once outside the component, since nothing in it depends on the booking.
 */
const skeleton = (
  <View>
    <CardEstimatesShimmer />
    <CardEstimatesShimmer />
    <CardEstimatesShimmer />
  </View>
);

/** Moves a booking with a driver to another kind of vehicle. */
export function ChangeServiceTierSheet({ bookingId, onClose }: { bookingId: string; onClose(): void }) {
  const { booking } = useRide(bookingId);
  const quotes = changeApi.useBookingBookingIdChangeServiceTierQuotesGetQuery({ bookingId });
  const [confirmTier] = changeApi.useBookingBookingIdChangeServiceTierConfirmPostMutation();
  // Kept from the first render on purpose. `changeTrip` fetches the booking before it reports
  // success, so a live value would already be the new tier while the sheet is still open, and the
  // list would lose the chosen card and gain the old tier.
  const [bookedTier] = useState(booking?.vehicleServiceTierType);
  // Compared by id below, because the items are built anew on each render and the objects
  // themselves would not match.
  const [chosen, setChosen] = useState<PricingItem>();
  const isPetRide = !!booking?.isPetRide;
  // Fares are shown on the terms of the existing booking, so its pet flag and billing category go
  // into every card.
  const basis: FareBasis = { isPetRide, tripType: booking?.billingCategory };
  // A width of 389 counts as tight and 390 doesn't. A height of 800 leaves the list at most 800 −
  // 320 = 480 before it scrolls.
  const { width, height } = useWindowDimensions();
  const isTight = width < NARROW_SCREEN;
  const { failure, clearFailure, tellFailure } = useChangeFailure();
  const { isRunning, run } = useOneAtATime();

  const confirm = ({ id: quoteId, serviceTierType: serviceTier }: PricingItem) =>
    run(async () => {
      // An earlier failure would otherwise stay on screen while the new attempt is running.
      clearFailure();
      const result = await changeTrip({
        bookingId,
        what: 'tier',
        send: () => confirmTier({ bookingId, body: { quoteId, serviceTier } }),
        // Asked only when the answer was lost, to see whether the booking has the new tier anyway.
        // The check for an empty `serviceTier` matters: two undefined tiers would be equal, and
        // the change would count as made.
        isMade: ({ bookingDetails }) =>
          !!serviceTier && bookingDetails?.vehicleServiceTierType === serviceTier,
      });
      // The booking is up to date by now, so whatever lies under the sheet shows the new tier when
      // it closes.
      if (result.isDone) onClose();
      else tellFailure(result.error);
    });

  return (
    <ShownSheet onClose={onClose} isScrollable={false} enableContentPanningGesture={false}>
      <SheetFrame testID="change-tier" titleKey={texts.ChangeRideType}>
        {booking && (
          <Text
            textKey={texts.RideTypeNow}
            args={[booking.serviceTierName, bookedFareText(booking)]}
            type="body-2"
            tone="muted"
            style={tailwind.style('-mt-3')}
          />
        )}
        <LoadedContent
          query={{ ...quotes, data: quotes.data && otherTiersOf(quotes.data, isPetRide, bookedTier) }}
          skeleton={skeleton}
          empty={{ icon: 'search', titleKey: texts.NoOtherRideTypes }}
        >
          {items => (
            <>
              <ScrollView
                accessibilityRole="radiogroup"
                style={{ maxHeight: height - AROUND_LIST }}
                contentContainerStyle={tailwind.style('gap-2')}
              >
                {items.map((item, index) => (
                  <CardEstimates
                    key={item.id}
                    card={cardOf(item, basis, item.id === chosen?.id)}
                    index={index}
                    isTight={isTight}
                    onAction={() => setChosen(item)}
                  />
                ))}
              </ScrollView>
              {failure && <ChangeFailure text={failure} />}
              <Button
                testID="confirm-tier"
                textKey={chosen ? texts.ChangeToRideType : texts.ChooseARideType}
                args={[chosen?.serviceTierName]}
                disabled={!chosen}
                isLoading={isRunning}
                onPress={() => chosen && confirm(chosen)}
              />
            </>
          )}
        </LoadedContent>
      </SheetFrame>
    </ShownSheet>
  );
}
