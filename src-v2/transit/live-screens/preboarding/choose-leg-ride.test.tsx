/*
 * Checks that an offer on a taxi leg shows its lower price and is sent with the booking. A stored
 * journey is loaded first, since the leg's search id and quote come from it, and then the sample
 * backend is made to add the offer before the screen is drawn.
 */
import { screen } from '@testing-library/react-native/pure';
import { rideOffers } from '@/api/samples/bookings';
import { store } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { selectJourneyLegs } from '../../journey/journey-selectors';
import { journeyActionsFor, refreshStoredJourney } from '../../live/engine/journey-actions';
import { ChooseLegRide } from './ChooseLegRide';

// The flags say whether the offer applies by itself and whether the backend still gives it at
// booking.
test.each([
  ['is shown and booked with the automatic offer', true, true],
  ['is shown and booked with an offer whose code the rider types', false, true],
  ['isn’t booked without that offer once it is over', false, false],
])('the ride for a leg %s', async (_, autoApply, isStillOffered) => {
  await startStory('live-auto');
  const journeyId = store.getState().session.liveJourneyId ?? '';
  await settled(refreshStoredJourney(journeyId));
  const [leg] = selectJourneyLegs(store.getState(), journeyId);
  const offer = {
    ...rideOffers[0],
    offerCode: 'CITY',
    offerType: 'DISCOUNT',
    estimatedPostOfferAmount: 7,
    autoApply,
  };
  const cumulative = {
    offerDescription: '',
    offerIds: [],
    offerListResp: [offer],
    offerSponsoredBy: [],
    offerTitle: '',
  };
  // The reviver visits each key at any depth, so every list named `estimates` gets the offer on
  // all its entries, wherever it sits in an answer.
  backend.reword(json =>
    JSON.parse(JSON.stringify(json), (key, value) =>
      key === 'estimates' ? value.map((each: object) => ({ ...each, offer: cumulative })) : value,
    ),
  );
  renderInApp(
    <ChooseLegRide
      searchId={leg?.searchId ?? ''}
      selectedQuoteId={leg?.pricingId}
      destination=""
      isLoading={false}
      hadNoDriver={false}
      onBook={quoteId =>
        journeyActionsFor(journeyId)
          .selectPricingId('0', quoteId)
          .catch(() => undefined)
      }
      onPressWalk={() => undefined}
    />,
  );
  await pass(5000);
  // Without automatic use the price of ₹7 must be absent until the code is entered. It is typed in
  // lower case though the offer has 'CITY'.
  if (!autoApply) {
    expect(screen.queryAllByText('₹7')).toHaveLength(0);
    await rider.press('enter-coupon-button');
    await rider.type('coupon-sheet-input', 'city');
    await rider.press('coupon-sheet-apply-button');
    await pass(2000);
  }
  expect(screen.getAllByText('₹7').length).toBeGreaterThan(0);
  // Answers go out unchanged from here, so the offer is gone after the rider has seen its price
  // and before they confirm.
  if (!isStillOffered) backend.reword(json => json);
  await rider.press('leg-choice-confirm');
  await pass(5000);
  // The last case expects an empty list: no booking request at all, rather than one without the
  // offer.
  expect(backend.bodies('POST /estimate/:id/select2')).toMatchObject(
    isStillOffered ? [{ selectedOfferId: offer.offerId }] : [],
  );
});
