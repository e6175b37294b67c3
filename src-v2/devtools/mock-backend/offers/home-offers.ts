/*
 * Gives the home screen its offers in the form that the panel chooses: complete, plain, failing or
 * malformed. The prices come from `offersFor`; only the wrapping differs here.
 */
import { refused } from '../mock-routes';
import { mockChoice } from '../panel-controls';
import { offersFor } from './ride-offers';

export const newerOffersList = mockChoice('newerOffersList', 'It comes', {
  promotion: 'with a promotion for the home screen',
  plain: 'without a promotion',
  fails: 'not at all: the call fails',
  garbled: 'in a form that the app can’t read',
});

const promoCard = {
  header: 'This week only',
  title: '20% off your next ride',
  subtitle: 'Use code: CITY20',
  textColor: '#14171F',
  bgGradientColors: ['#CFE8FF', '#E4DBFF'],
};

/** The offers as the home screen asks for them. The older list has neither a promotion nor these faults. */
export function homeOffers(amount: number) {
  const offers = offersFor(amount);
  // The keys must match the options of `newerOffersList`, as the choice picks the function
  // directly.
  const answers = {
    // An empty list gets no promotion, so the card never stands without offers.
    promotion: () => (offers.offerListResp.length > 0 ? { ...offers, promoCard } : offers),
    plain: () => offers,
    fails: () => refused(500, 'INTERNAL_ERROR', 'The offers can’t be had'),
    garbled: () => ({ offers }),
  };
  return answers[newerOffersList.get()]();
}
