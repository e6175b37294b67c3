/*
 * Checks how the facts of a booking, its ride and its stops become a stage, and how a stage
 * becomes titles, figures and a promise of cashback. `rideStage` is given its moment and its
 * waiting terms, so its table runs on a fixed `NOW`; the figures read the clock themselves and
 * need fake timers. The waiting terms are tested on their own, first as read from fare lines and
 * then as chosen between the booked option and the booking. Some tests change held texts, timers
 * or a selector that others share, and put them back at their end.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { dispatch, store } from '@/app/store/store';
import { StopStatus } from '@/booking/ride-record';
import { holdTexts } from '@/i18n/held-texts';
import { selectWaitingTerms, waitingTermsOf } from '../fares/waiting-terms';
import * as searchSelectors from '../search/record/search-selectors';
import { shouldShowCashbackPromo } from '../trip/header/cashback-promo';
import { rideStage, type StopsOfRide } from './ride-stage';
import { RideStatus } from './ride-status';
import { mapToModernRideStatus, RIDE_IN_PROGRESS_STAGES } from './stage-table';
import { buildDynamicIslandText, getDisplayIconData } from './stage-text';

const NOW = Date.parse('2026-03-19T10:00:00Z');
/**
 * Negative seconds give a time ahead: `ago(-240)` is four minutes after `NOW`.
 */
const ago = (seconds: number) => new Date(NOW - seconds * 1000).toISOString();
const booking = { status: 'TRIP_ASSIGNED', bookingDetails: { fareProductType: 'ONE_WAY' } };
const rental = { ...booking, bookingDetails: { fareProductType: 'RENTAL' } };
const zoneRide = {
  ...booking,
  status: 'CONFIRMED',
  tripCategory: { tag: 'OneWay', contents: 'OneWayRideOtp' },
};
const bookedFor = (rideScheduledTime: string) => ({ ...booking, rideScheduledTime });
const oneStop = { count: 1 };
/**
 * Sixty seconds are well past the ten for which a ride counts as just started, so rows with this
 * ride don't end in RIDE_STARTED unless they bring their own start time.
 */
const onWay = { status: 'INPROGRESS', rideStartTime: ago(60) };
/**
 * With two places, stop 0 is on the way and stop 1 is the destination. Only the first can give a
 * stage of waiting at a stop.
 */
const at = (stop: number, seconds: number): StopsOfRide => ({
  count: 2,
  condition: { status: StopStatus.OnStop, stop, waitingTimeStart: ago(seconds) },
});

// Three free minutes are 180 seconds, hence the pairs on both sides of it: 179 still waits and 181
// is charged. For a ride booked ahead the later of arrival and booked time counts. A driver who
// came 360 seconds ago for a time 240 seconds ahead has waited 0, and one who came 770 seconds ago
// for a time 170 seconds ago has waited 170. At a stop, 10 seconds are an arrival, 100 a wait and
// 200 a charged wait.
test.each<[keyof typeof RideStatus, object | undefined, object | undefined, StopsOfRide?]>([
  ['NONE', undefined, undefined],
  ['YOUR_RIDE_IS_ASSIGNED', booking, undefined],
  ['OTP_RIDE_ASSIGNED', zoneRide, undefined],
  ['IS_YOUR_DRIVER', booking, { status: 'NEW', createdAt: ago(5) }],
  ['IS_ON_THE_WAY', booking, { status: 'NEW', createdAt: ago(60) }],
  ['CAB_IS_ARRIVING', booking, { status: 'NEW', driverArrivalStatus: 'DRIVER_REACHING' }],
  ['CAB_HAS_ARRIVED', booking, { status: 'NEW', driverArrivalTime: ago(20) }],
  ['CAB_IS_WAITING_FOR_YOU', booking, { status: 'NEW', driverArrivalTime: ago(179) }],
  ['WAITING_CHARGES_APPLY_NOW', booking, { status: 'NEW', driverArrivalTime: ago(181) }],
  ['CAB_IS_WAITING_FOR_YOU', bookedFor(ago(-240)), { status: 'NEW', driverArrivalTime: ago(360) }],
  ['CAB_IS_WAITING_FOR_YOU', bookedFor(ago(170)), { status: 'NEW', driverArrivalTime: ago(770) }],
  ['WAITING_CHARGES_APPLY_NOW', bookedFor(ago(190)), { status: 'NEW', driverArrivalTime: ago(790) }],
  ['RIDE_STARTED', booking, { status: 'INPROGRESS', rideStartTime: ago(3) }],
  ['BRIDGE_TO_DESTINATION', booking, onWay],
  ['WAY_TO_STOP', booking, onWay, { count: 2 }],
  ['STOP_ARRIVED', booking, onWay, at(0, 10)],
  ['WAITING_AT_STOP', booking, onWay, at(0, 100)],
  ['STOP_WAITING_CHARGE_APPLY_NOW', booking, onWay, at(0, 200)],
  ['BRIDGE_TO_DESTINATION', booking, onWay, at(1, 10)],
  ['RENTAL', rental, onWay],
  ['ON_THE_WAY_HOME', rental, { ...onWay, returnStartedAt: ago(5) }],
  ['NONE', { ...booking, status: 'COMPLETED' }, onWay],
])('%s', (stage, ofBooking, ride, stops = oneStop) => {
  // The rows hold only the fields that decide their stage, so they are cast to the full entities.
  // A branch that reads another field needs it in the rows too.
  const found = rideStage(
    ofBooking as BookingAPIEntity | undefined,
    ride as RideAPIEntity | undefined,
    stops,
    NOW,
    { freeMinutes: 3, ratePerMinute: 2 },
  );
  expect(RideStatus[found]).toBe(stage);
});

test('stages fall into groups', () => {
  // Sorted by name, so that the order within a group doesn't matter, only who belongs to it.
  const namesOf = (stages: readonly RideStatus[]) => stages.map(stage => RideStatus[stage]).sort();
  expect(namesOf(RIDE_IN_PROGRESS_STAGES)).toEqual([
    'BRIDGE_TO_DESTINATION',
    'INTER_CITY',
    'ON_THE_WAY_HOME',
    'RENTAL',
    'RIDE_STARTED',
    'STOP_ARRIVED',
    'STOP_WAITING_CHARGE_APPLY_NOW',
    'WAITING_AT_STOP',
    'WAY_TO_STOP',
  ]);
  const { RENTAL, WAITING_AT_STOP, STOP_ARRIVED, WAY_TO_STOP } = RideStatus;
  expect([RENTAL, WAITING_AT_STOP, STOP_ARRIVED, WAY_TO_STOP].map(mapToModernRideStatus)).toEqual([
    'approaching',
    'waiting',
    'arrived',
    'enroute',
  ]);
});

test('titles count stops and name the price of waiting', () => {
  // The index counts from 0 and the title from 1: index 2 reads '3rd', and a missing index reads
  // as the first stop.
  const titleAt = (stop?: number) => buildDynamicIslandText(RideStatus.WAY_TO_STOP, () => '', stop);
  const ordinals = [undefined, 1, 2, 3, 10, 20].map(stop => titleAt(stop).match(/\d+\w\w/)?.[0]);
  expect(ordinals).toEqual(['1st', '2nd', '3rd', '4th', '11th', '21th']);
  expect(buildDynamicIslandText(RideStatus.WAITING_CHARGES_APPLY_NOW, () => '₹2/min')).toMatch(/^₹2\/min /);
  expect(buildDynamicIslandText(RideStatus.NONE, () => '')).toBe('');
});

test.each([
  ['DUTCH', 'Onderweg naar je', '2e'],
  ['GERMAN', 'Unterwegs:', '2'],
] as const)(
  'a stop is counted as the texts of a language ask for: %s',
  (language, OnYourWayToStop, count) => {
    holdTexts(language, { OnYourWayToStop, Stop: 'stop' });
    expect(buildDynamicIslandText(RideStatus.WAY_TO_STOP, () => '', 1)).toBe(
      `${OnYourWayToStop} ${count} stop`,
    );
    // Held texts outlive a test, so English is put back for those that follow.
    holdTexts('ENGLISH', {});
  },
);

test('figures', () => {
  // `getDisplayIconData` is given no moment, so the clock itself has to stand at `NOW` for the
  // ages below to come out exactly.
  jest.useFakeTimers({ now: NOW });
  const figureOf = (stage: RideStatus, facts: Parameters<typeof getDisplayIconData>[2]) => {
    const { displayIconValue, displayIconUnit, displayIconColor, isLottie } = getDisplayIconData(
      { APP_THEME_COLOR: 'theme' },
      stage,
      facts,
    );
    return isLottie ? 'animation' : [displayIconValue, displayIconUnit, displayIconColor].join(' ');
  };
  const { IS_ON_THE_WAY, CAB_HAS_ARRIVED, OTP_RIDE_ASSIGNED } = RideStatus;
  // Up to 1000 the distance is shown in metres, and above it in kilometres with one decimal, so
  // 1000.4 already reads '1.0 km'. A distance of 0 gives the animation instead of a figure.
  const pickupDistances = [0, 1000, 1000.4, 1549].map(pickupDistance =>
    figureOf(IS_ON_THE_WAY, { pickupDistance }),
  );
  expect(pickupDistances).toEqual(['animation', '1000 meter theme', '1.0 km theme', '1.5 km theme']);
  expect(figureOf(CAB_HAS_ARRIVED, {})).toBe('animation');
  expect(figureOf(CAB_HAS_ARRIVED, { driverArrivalTime: ago(247) })).toBe('4:07 mins theme');
  // A code holds for 3600 seconds, so these ages leave 125, 61 and -100. 125 is 2:05 and keeps the
  // theme colour, as 2 minutes are not less than `HURRY_MINUTES`; 61 is 1:01 and turns to the
  // warning colour. Once the hour is over, the text stays at 00:00.
  const codeAges = [3600 - 125, 3600 - 61, 3700].map(seconds =>
    figureOf(OTP_RIDE_ASSIGNED, { codeStart: ago(seconds) }),
  );
  expect(codeAges).toEqual(['2:05 mins theme', '1:01 mins #FF8B61', '00:00 mins #FF8B61']);
  jest.useRealTimers();
});

test('waiting terms that can’t be read are passed over', () => {
  const line = (title: string, amount: unknown) => ({ title, priceWithCurrency: { amount } });
  // Two lines carry the same title on purpose. A readable first one wins with 3, while 'soon' is
  // passed over for the 4 behind it. With no lines at all, the terms fall back to 5 free minutes
  // and no charge.
  const lines = (free: unknown) => [
    line('FREE_WAITING_TIME_IN_MINUTES', free),
    line('FREE_WAITING_TIME_IN_MINUTES', 4),
    line('WAITING_CHARGE_RATE_PER_MIN', 2),
  ];
  expect(waitingTermsOf(lines(3))).toEqual({ freeMinutes: 3, ratePerMinute: 2 });
  expect(waitingTermsOf(lines('soon')).freeMinutes).toBe(4);
  expect(waitingTermsOf([])).toEqual({ freeMinutes: 5, ratePerMinute: 0 });
});

test('waiting costs what the booked option says, and after a change of the ride type what the booking says', () => {
  const rate = 'WAITING_CHARGE_RATE_PER_MIN';
  const auto = { serviceTierName: 'Auto', fareBreakup: [{ title: rate, priceWithCurrency: { amount: 1 } }] };
  const chosen = jest.spyOn(searchSelectors, 'selectSelectedPricingItems').mockReturnValue([auto] as never);
  const estimatedFareBreakup = [{ description: rate, amountWithCurrency: { amount: 3 } }];
  // The option's rate of 1 counts only if both the tier name and the booking's id match what was
  // booked here. Another tier or another booking falls back to the 3 in its own fare breakup,
  // which names its fields differently from the option's.
  const rateOf = (serviceTierName: string, id = 'booked here') =>
    selectWaitingTerms(store.getState(), { id, serviceTierName, estimatedFareBreakup } as never)
      .ratePerMinute;
  dispatch(setToken('rider'));
  dispatch(userActions.setBookingId({ id: 'rider', payload: 'booked here' }));
  dispatch(userActions.setActiveSearchId({ id: 'rider', payload: 'search' }));
  expect([rateOf('Auto'), rateOf('SUV'), rateOf('Auto', 'booked elsewhere')]).toEqual([1, 3, 3]);
  chosen.mockRestore();
});

// In the classic rows, either offers or an amount is enough for the promise, and it fails with
// neither. In the milestone rows, offers with an amount of 0 don't bring it, nor does an amount of
// 25 while the cab is still arriving.
test.each([
  ['milestone', true, RideStatus.OTP_RIDE_ASSIGNED, 0, false],
  ['milestone', false, RideStatus.WAITING_AT_STOP, 25, true],
  ['milestone', true, RideStatus.CAB_IS_ARRIVING, 25, false],
  ['classic', false, RideStatus.CAB_IS_ARRIVING, 25, true],
  ['classic', true, RideStatus.OTP_RIDE_ASSIGNED, 0, true],
  ['classic', false, RideStatus.OTP_RIDE_ASSIGNED, 0, false],
] as const)(
  'the %s cashback (offers: %s) at stage %i for %i is promised: %s',
  (variant, hasOffers, stage, amount, isShown) => {
    expect(shouldShowCashbackPromo(variant, hasOffers, stage, amount)).toBe(isShown);
  },
);
