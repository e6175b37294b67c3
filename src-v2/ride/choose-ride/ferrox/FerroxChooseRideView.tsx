/*
 * Builds the ride options sheet from a shared frame, filling in its header, cards and footer, and
 * decides which offer sheet lies over it. The offer that applies is worked out once from the first
 * chosen option and feeds the header, the footer label and the offers sheet, so they agree.
 * Choices in the offers sheet go up through onAction, and the result comes back as new props.
 */
import { useState } from 'react';
import { useTranslate } from '@/i18n/translate';
import { couponTexts } from '@/offers/coupons/coupon-texts';
import { isListedOffer, resolveAppliedOffer } from '@/offers/fares/offer-fares';
import type { ChooseRideAction } from '../../search/cards/choose-ride-action';
import { FilterButton } from '../../search/preferences/FilterButton';
import { CouponSheet } from '../coupons/CouponRow';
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
  // One value for both sheets, so opening the code sheet closes the list; undefined means that
  // neither is open.
  const [openSheet, setOpenSheet] = useState<'offers' | 'code'>();
  const closeSheet = () => setOpenSheet(undefined);
  const known = chosen[0]?.offerInfo?.offerListResp ?? [];
  const offers = known.filter(isListedOffer);
  // Resolved from the whole option and not from the listed offers, so a hidden offer whose code
  // was typed counts as applied too.
  const applied = resolveAppliedOffer(chosen[0], selectedOfferId);
  const offerText = applied && (applied.offerTitle ?? applied.offerCode);
  // Hidden offers aren't listed, but riders who know the code of one can type it.
  const takesCodeOnly = offers.length === 0 && !applied;
  // An option with hidden offers alone, none of them applied, asks for a code, and a press opens
  // the code sheet directly. Once such an offer applies, the press opens the offers sheet, where
  // it can be removed. An option without any known offers gets no label, and so no offer bar.
  const offersKey = takesCodeOnly ? couponTexts.EnterYourCouponCode : texts.AvailableOffers;
  const offerLabel = offerText ? t(texts.OfferIsApplied, [offerText]) : t(offersKey);

  const act = (action: ChooseRideAction) => {
    onAction(action);
    closeSheet();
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
            lowersFares={applied?.offerType !== 'CASHBACK'}
          />
        }
        Card={FerroxRideOptionCard}
        cardSize={cardSize}
        footer={
          <FerroxModernFooter
            name={chosenName}
            confirm={confirm}
            offerLabel={known.length > 0 ? offerLabel : undefined}
            onOfferPress={() => setOpenSheet(takesCodeOnly ? 'code' : 'offers')}
          />
        }
      />
      {openSheet === 'offers' && (
        <FerroxOffersSheet
          offers={offers}
          appliedOfferId={applied?.offerId}
          onApply={offerId => act({ type: 'OFFER_APPLIED', offerId })}
          onRemove={() => act({ type: 'OFFER_REMOVED' })}
          onTypeCode={() => setOpenSheet('code')}
          onClose={closeSheet}
        />
      )}
      {openSheet === 'code' && <CouponSheet onClose={closeSheet} />}
      {props.arePreferencesOpen && <FerroxPreferencesSheet />}
    </>
  );
}
