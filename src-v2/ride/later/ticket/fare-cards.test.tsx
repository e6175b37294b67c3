import { screen } from '@testing-library/react-native';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { ScheduledRideType } from '../trip/ride-kind';
import { FareCards } from './fare-cards';
import type { Ticket } from './ticket';

const ticket: Ticket = {
  rideType: ScheduledRideType.Intercity,
  isOver: false,
  fare: '₹2400',
  duration: '3 hr',
  distance: '140 km',
  origin: {},
  stops: [],
};

test.each([
  ['holds its toll', { amount: 120, currency: 'INR' as const }, [true, 1]],
  ['holds no toll', undefined, [false, 1]],
])(
  'a trip out of town whose fare %s names tolls once, as paid or as still to pay',
  async (_, toll, shown) => {
    await signedInRider();
    renderInApp(<FareCards ticket={{ ...ticket, toll }} />);
    const isIncluded = screen.queryByTestId('schedule_summary_toll') !== null;
    expect([isIncluded, screen.getAllByText('Toll charges', { includeHiddenElements: true }).length]).toEqual(
      shown,
    );
  },
);
