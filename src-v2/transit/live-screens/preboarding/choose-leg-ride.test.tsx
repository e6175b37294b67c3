import { screen } from '@testing-library/react-native/pure';
import { rideOffers } from '@/api/samples/bookings';
import { store } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass, settled } from '@/testing/time';
import { selectJourneyLegs } from '../../journey/journey-selectors';
import { refreshStoredJourney } from '../../live/engine/journey-actions';
import { ChooseLegRide } from './ChooseLegRide';

test('the rides for a leg cost what they are booked for, with the automatic offer', async () => {
  await startStory('live-auto');
  const journeyId = store.getState().session.liveJourneyId ?? '';
  await settled(refreshStoredJourney(journeyId));
  const [leg] = selectJourneyLegs(store.getState(), journeyId);
  const offer = { ...rideOffers[0], autoApply: true, offerType: 'DISCOUNT', estimatedPostOfferAmount: 7 };
  const cumulative = {
    offerDescription: '',
    offerIds: [],
    offerListResp: [offer],
    offerSponsoredBy: [],
    offerTitle: '',
  };
  backend.reword(json =>
    JSON.parse(JSON.stringify(json), (key, value) =>
      key === 'estimates' ? value.map((each: object) => ({ ...each, offer: cumulative })) : value,
    ),
  );
  const nothing = () => undefined;
  const props = { selectedQuoteId: undefined, destination: '', isLoading: false, hadNoDriver: false };
  renderInApp(
    <ChooseLegRide {...props} searchId={leg?.searchId ?? ''} onBook={nothing} onPressWalk={nothing} />,
  );
  await pass(5000);
  expect(screen.getAllByText('₹7').length).toBeGreaterThan(0);
});
