/*
 * Renders FareCards with tickets made by hand and checks that a charge is named as paid or as
 * still to pay, but not as both. The second test passes its fare lines through tollIn and
 * coveredBy, as ticketOf does, so it covers those two as well.
 */
import { screen } from '@testing-library/react-native';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { coveredBy, type FareLine } from '../../fares/fare-line';
import { ScheduledRideType } from '../../shared/ride-kind';
import { FareCards } from './fare-cards';
import { type Ticket, tollIn } from './ticket';

const ticket: Omit<Ticket, 'covered'> = {
  rideType: ScheduledRideType.Intercity,
  isOver: false,
  fare: '₹2400',
  duration: '3 hr',
  distance: '140 km',
  origin: {},
  stops: [],
};

const line = (title: string, amount: number): FareLine => ({
  title,
  priceWithCurrency: { amount, currency: 'INR' },
});

/**
 * In the order of the rows in the card. The filters below keep this order, so the results can be
 * compared with slices of the list.
 */
const onTheWay = [
  'Toll charges',
  'State entry and permit charges',
  'Parking charges',
  'The driver’s meals and stay',
];

test('a ride in town names all that its fare has no line for', async () => {
  await signedInRider();
  const inTown = { ...ticket, rideType: ScheduledRideType.OneWay };
  renderInApp(<FareCards ticket={{ ...inTown, covered: ['TOLL_CHARGES'] }} onRateCardPress={jest.fn()} />);
  expect(onTheWay.filter(text => screen.queryAllByText(text).length > 0)).toEqual(onTheWay.slice(1));
});

// A toll of 120 moves from the unpaid list to its own card, so all four names remain. A toll of 0
// must count as not covered, or its name would be gone from both cards.
test.each([
  ['holds its toll', [line('TOLL_CHARGES', 120)], true, onTheWay],
  ['holds no toll', [line('TOLL_CHARGES', 0)], false, onTheWay],
  [
    'holds the driver’s allowance and parking',
    [line('DRIVER_ALLOWANCE', 300), line('PARKING_CHARGE', 40)],
    false,
    onTheWay.slice(0, 2),
  ],
])(
  'a trip out of town whose fare %s names each charge once, as paid or as still to pay',
  async (_, lines, isTollShown, named) => {
    await signedInRider();
    renderInApp(
      <FareCards
        ticket={{ ...ticket, toll: tollIn(lines), covered: coveredBy(lines) }}
        onRateCardPress={jest.fn()}
      />,
    );
    expect(screen.queryByTestId('schedule_summary_toll') !== null).toBe(isTollShown);
    // Exactly one match is asked for, so a charge named in both cards fails just like one that is
    // missing.
    const shown = onTheWay.filter(
      text => screen.queryAllByText(text, { includeHiddenElements: true }).length === 1,
    );
    expect(shown).toEqual(named);
  },
);
