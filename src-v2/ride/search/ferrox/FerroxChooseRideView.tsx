/*
 * Puts the Ferrox header, cards and footer into the shared estimates frame and adds the sheets for
 * offers and preferences. What the rider does with an offer goes up through `onAction`, and the
 * applied offer comes back down by way of `selectedOfferId`. Only whether the offers sheet is open
 * is kept here.
 */
import { useState } from 'react';
import { useTranslate } from '@/i18n/translate';
import { isListedOffer, resolveAppliedOffer } from '@/offers/fares/offer-fares';
import { FilterButton } from '../preferences/FilterButton';
import { EstimatesFrame } from '../sheet/EstimatesFrame';
import { TripSummary } from '../sheet/TripSummary';
import type { ChooseRideViewProps } from '../sheet/view-props';
import { FerroxEstimatesHeader } from './FerroxEstimatesHeader';
import { FerroxModernFooter } from './FerroxModernFooter';
import { FerroxOffersSheet } from './FerroxOffersSheet';
import { FerroxPreferencesSheet } from './FerroxPreferencesSheet';
import { cardSize, FerroxRideOptionCard } from './FerroxRideOptionCard';
import { ferroxTexts as texts } from './ferrox-texts';

/** The sheet with the ride options, in the Ferrox design. */
export function FerroxChooseRideView(props: ChooseRideViewProps) {
  const { state, schedule, trip, options, chosen, chosenName, selectedOfferId, confirm, onAction } = props;
  const t = useTranslate();
  const [areOffersOpen, setAreOffersOpen] = useState(false);
  // Offers are those of the first chosen option, even if several are chosen. With nothing chosen,
  // or no offer info, the list is empty and the footer gets no offer label.
  const offers = chosen[0]?.offerInfo?.offerListResp.filter(isListedOffer) ?? [];
  const applied = resolveAppliedOffer(chosen[0], selectedOfferId);
  // The code stands in only for a title that is null or undefined. Without an applied offer this
  // is undefined, and the label below falls back to the text for available offers.
  const offerText = applied && (applied.offerTitle ?? applied.offerCode);
  const offerLabel = offerText ? t(texts.OfferIsApplied, [offerText]) : t(texts.AvailableOffers);

  // The sheet closes right after the action is sent and doesn't wait for a result.
  const apply = (offerId: string) => {
    onAction({ type: 'OFFER_APPLIED', offerId });
    setAreOffersOpen(false);
  };
  return (
    <>
      <EstimatesFrame
        {...props}
        header={
          <FerroxEstimatesHeader
            summary={<TripSummary state={state} schedule={schedule} trip={trip} />}
            action={<FilterButton estimatesLoaded={options.length > 0} />}
            offerText={offerText}
            offerTnc={applied?.offerTnc}
          />
        }
        Card={FerroxRideOptionCard}
        cardSize={cardSize}
        footer={
          <FerroxModernFooter
            name={chosenName}
            confirm={confirm}
            offerLabel={offers.length > 0 ? offerLabel : undefined}
            onOfferPress={() => setAreOffersOpen(true)}
          />
        }
      />
      {areOffersOpen && (
        <FerroxOffersSheet
          offers={offers}
          appliedOfferId={applied?.offerId}
          onApply={apply}
          onClose={() => setAreOffersOpen(false)}
        />
      )}
      {props.arePreferencesOpen && <FerroxPreferencesSheet />}
    </>
  );
}
