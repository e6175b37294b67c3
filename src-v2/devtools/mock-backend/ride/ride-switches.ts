/*
 * Holds the settings that change how mock rides behave, each under its own key. Other modules read
 * them with `get()` at the moment they need them, so a change counts from the next read. Stories
 * set some of them too: starting a ride turns `isCalm` on, and moving to Amsterdam turns
 * `hasPastRides` off.
 */
import { mockChoice, mockSwitch } from '../panel-controls';

export const isDriving = mockSwitch('isDriving', 'Rides go on by themselves', { isOn: true });
export const isCalm = mockSwitch('isCalm', 'Take it slowly', {
  hint: 'A ride, and the search for its driver, lasts minutes instead of seconds',
});
/**
 * A wait of 10 seconds multiplied by this takes a minute.
 */
const CALM_FACTOR = 6;
/** How much longer than usual all takes now. */
export const slowness = () => (isCalm.get() ? CALM_FACTOR : 1);
export const nobodyAnswers = mockSwitch('nobodyAnswers', 'No driver answers');
/**
 * When off, both `pastRides` and `rideHistory` are empty, whatever kind is chosen.
 */
export const hasPastRides = mockSwitch('hasPastRides', 'The rider has earlier rides', { isOn: true });
export const hasOneTier = mockSwitch('hasOneTier', 'A search finds one ride option only');
export const hasMixedFares = mockSwitch(
  'hasMixedFares',
  'A search finds ambulances and cabs by the hour, too',
);
export const firstFaresCome = mockSwitch('firstFaresCome', 'The first fares come with the search', {
  hint: 'Otherwise the app has to ask for them',
});
export const laterIsOffered = mockSwitch('laterIsOffered', 'Drivers are asked for rides for later, too');
export const suggestsWalks = mockSwitch('suggestsWalks', 'A search suggests walks', { isOn: true });
export const walkPricingFails = mockSwitch('walkPricingFails', 'Other walks can’t be priced');
export const paysByCard = mockSwitch('paysByCard', 'Rides are paid by card', {
  hint: 'Only these can be tipped',
});
/**
 * The keys also select the number of rides in `rideHistory`, so a new kind needs a count there.
 * Only bangalore adds the habits of `pastRides`.
 */
export const pastRidesKind = mockChoice('pastRidesKind', 'Earlier rides', {
  bangalore: 'Three months in Bangalore',
  amsterdam: 'In Amsterdam, with VAT',
  thousand: 'A thousand',
});
export const selectionHangs = mockChoice('selectionHangs', 'The next selection hangs', {
  never: 'No',
  before: 'On its way',
  after: 'Without an answer',
});
