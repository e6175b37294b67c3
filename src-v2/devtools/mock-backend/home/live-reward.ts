import { mockSwitch } from '../panel-controls';
import { mockBookings } from '../ride/mock-bookings';

export const hasNoLiveReward = mockSwitch('hasNoLiveReward', 'There is no live reward');

const RIDES_TO_GO = 3;

/** Counts the rides that the rider has rated. */
export function liveReward() {
  if (hasNoLiveReward.get()) return {};
  const rated = [mockBookings.current(), ...mockBookings.others()].filter(({ trip }) => trip.rating).length;
  const left = RIDES_TO_GO - (rated % RIDES_TO_GO);
  return {
    card: {
      header: 'This week’s reward',
      title: left === 1 ? 'One ride to go to ₹75 cashback' : `${left} rides to go to ₹75 cashback`,
      subtitle: 'Every rated ride counts',
      textColor: '#14171F',
      bgGradientColors: ['#FFE9A8', '#FFD2C2'],
    },
  };
}
