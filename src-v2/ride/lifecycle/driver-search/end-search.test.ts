/*
 * Runs each way a search can end through `endSearch` twice, once at the moment its batches expire
 * and once ten hours later. Each run starts from a fresh app and puts a stage and an answered
 * search in the store, since `endSearch` reads both from there. It then compares the resulting
 * stage, warning and toasts with the row.
 */
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { freshApp } from '@/testing/fresh-app';
import { toasts } from '@/testing/toasts';
import { TripMode } from '../../search/pricing/pricing-item';
import { endSearch } from './end-search';
import { lookingForRidesActions } from './looking-for-rides-slice';

const { DynamicOffer: offers, StaticOffer: fixedFare } = TripMode;
const expired = { type: 'expired' } as const;
/**
 * The cast lets a row give just the two fields of the reason that choose the ending.
 */
const cancelled = (source: string, reasonCode?: string) =>
  ({ type: 'cancelled', reason: { source, reasonCode } }) as unknown as Parameters<typeof endSearch>[0];

/**
 * How a search ends, where that leads, what home says then, and what the rider
 * reads who comes back hours later.
 */
test.each([
  ['nobody made an offer', expired, offers, 'RetryBoostedSearch', 'None', 'NobodyTookLastRide'],
  ['offers ran out', expired, offers, 'RetryBoostedSearch', 'OffersRanOut', 'NobodyTookLastRide'],
  ['nobody came', expired, fixedFare, 'SearchErrorStates', 'DriversNotAvailable', 'NobodyTookLastRide'],
  [
    'the backend found nobody',
    cancelled('ByApplication'),
    fixedFare,
    'SearchErrorStates',
    'DriversNotAvailable',
    'NobodyTookLastRide',
  ],
  ['the driver cancelled', cancelled('ByDriver'), offers, 'SearchErrorStates', 'None', 'RideWasCancelled'],
  [
    'the driver cancelled for a fee',
    cancelled('ByDriver'),
    offers,
    'SearchErrorStates',
    'CancellationFee',
    'YourDriverCancelledForFee',
  ],
  [
    'the card was refused',
    cancelled('ByApplication', 'STRIPE_CARD_ERROR'),
    offers,
    'ChooseRide',
    'StripeCardError',
    'CardWasRefused',
  ],
] as const)('%s', (name, outcome, mode, stage, warning, late) => {
  const end = (hoursLater: number) => {
    freshApp();
    // The row's name is part of the setup: both expired offer rows pass the same arguments, and
    // only the stage on screen tells them apart. Renaming a row can change what it tests.
    const shown = name === 'offers ran out' ? BottomSheetStage.SelectQuote : BottomSheetStage.LookingForRides;
    dispatch(sessionActions.setBottomSheetStage({ stage: shown }));
    const times = [-60, 0].map(seconds => new Date(Date.now() + seconds * 1000).toISOString());
    const [batchingStartedAt = '', batchingExpireAt = ''] = times;
    // Three batches of 20 fill the 60 seconds between the two times.
    const batchConfig = { batchTime: 20, totalBatches: 3, batchingStartedAt, batchingExpireAt };
    dispatch(lookingForRidesActions.searchAnswered({ batchConfig }));
    // Moved only after the times are stored, so 10 puts the expiry ten hours back.
    jest.setSystemTime(Date.now() + hoursLater * 3_600_000);
    endSearch(outcome, mode, name.endsWith('for a fee'));
    const { bottomSheetStage, searchWarning } = store.getState().session;
    return [bottomSheetStage, searchWarning, ...toasts()];
  };
  // The toasts are cut off here, as a refused card shows one at once too.
  expect(end(0).slice(0, 2)).toEqual([stage, warning]);
  // Compared whole, so a second toast would fail.
  expect(end(10)).toEqual(['Home', 'None', late]);
});
