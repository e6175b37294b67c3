/*
 * Holds the English texts of the offers screen.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Placeholders are filled by position: [2, 5] turns 'Used {0} of {1} times' into 'Used 2 of 5
 * times'. OfferLastUsed starts in lower case because it follows another text in the footnote.
 */
export const offersScreenTexts = defineTexts({
  OffersAndEarnings: 'Offers and earnings',
  Offers: 'Offers',
  Earnings: 'Earnings',
  UsedOffers: 'Offers you have used',
  OfferCompleted: 'Completed',
  OfferUsedOnce: 'Used once',
  OfferUsedTimes: 'Used {0} times',
  OfferUsedOfCap: 'Used {0} of {1} times',
  OfferLastUsed: 'last on {0}',
  OfferCashbackEarnedCaption: 'earned',
  OfferDiscountSavedCaption: 'saved',
  UpiLinked: 'Linked UPI ID',
  NoUpiIdAddedYet: 'No UPI ID added yet',
  AddYourUpiIdToReceiveYourCashbacks: 'Add your UPI ID to receive your cashbacks.',
});
