/*
 * Answers with the card for a cashback that comes after every third rated ride. Progress isn't
 * stored but counted from the mock bookings at each request, so rating a ride is enough to move it
 * on.
 */
import { formatCurrencyAmount, getCurrency } from '@/i18n/formats/money';
import { drawnCity, inCurrency } from '../city/served-cities';
import { mockSwitch } from '../panel-controls';
import { mockBookings } from '../ride/mock-bookings';

export const hasNoLiveReward = mockSwitch('hasNoLiveReward', 'There is no live reward');

const RIDES_TO_GO = 3;
const CASHBACK_RUPEES = 75;

/** Counts the rides that the rider has rated. */
export function liveReward() {
  if (hasNoLiveReward.get()) return {};
  const rated = [mockBookings.current(), ...mockBookings.others()].filter(({ trip }) => trip.rating).length;
  // Runs from 3 down to 1 and is never 0: no rated rides leave 3, two leave 1, and a third starts
  // again at 3.
  const left = RIDES_TO_GO - (rated % RIDES_TO_GO);
  const currency = drawnCity()?.currency;
  const cashback = `${getCurrency(currency)}${formatCurrencyAmount(inCurrency(CASHBACK_RUPEES, currency, 1), 'INR')} cashback`;
  return {
    card: {
      header: 'This week’s reward',
      title: left === 1 ? `One ride to go to ${cashback}` : `${left} rides to go to ${cashback}`,
      subtitle: 'Every rated ride counts',
      textColor: '#14171F',
      bgGradientColors: ['#FFE9A8', '#FFD2C2'],
    },
  };
}
