/*
 * Checks the sentence that explains a changed fare against a table of cases, built by spreading
 * small pieces over one unchanged fare. The expected values are whole English sentences, so a
 * change in wording, rounding or number format shows up here as well as a change in the choice of
 * reasons.
 */
import { type FareChange, fareUpdatedText } from './fare-updated-text';

/**
 * Equal distances, no charges and no difference: every other case starts from this and changes
 * only what it is about.
 */
const same: FareChange = {
  fullFareDifference: 0,
  isFareIncreased: false,
  isFareDecreased: false,
  estimatedDistance: 10_000,
  actualDistance: 10_000,
  extraTime: 0,
  fareProductType: 'ONE_WAY',
  currency: 'INR',
};
/**
 * The distances are still equal, so on its own this gives the amount without a reason.
 */
const up = { ...same, fullFareDifference: 40, isFareIncreased: true };
const down = { ...same, fullFareDifference: 40, isFareDecreased: true };
const rental = { ...up, fareProductType: 'RENTAL' };
/**
 * 12,400 − 10,000 = 2,400 m, read as 2.4 km. The charge matters for rentals only.
 */
const further = { actualDistance: 12_400, extraDistanceFare: 30 };
const waited = { waitingCharges: 15 };
/**
 * Takes seconds beyond the estimate: 3900 reads as 1 hr 5 min.
 */
const later = (extraTime: number) => ({ extraTimeFare: 20, extraTime });

const UP = 'The fare went up by ₹40';

test.each<[string, FareChange, string]>([
  ['the same fare', { ...same, ...further }, ''],
  ['no reason', up, UP],
  ['a longer way', { ...up, ...further }, `${UP}: the ride was 2.4 km longer`],
  [
    'a longer way and a wait',
    { ...up, ...further, ...waited },
    `${UP}: the ride was 2.4 km longer and wait was longer`,
  ],
  ['a shorter way explains no rise', { ...up, actualDistance: 9000 }, UP],
  ['a wait alone', { ...up, actualDistance: 9000, ...waited }, `${UP}: the wait was longer`],
  [
    'a shorter way',
    { ...down, actualDistance: 9200, ...waited },
    'The fare went down by ₹40: the ride was 800 m shorter',
  ],
  ['euros with cents', { ...up, fullFareDifference: 1.2, currency: 'EUR' }, 'The fare went up by €1.20'],
  [
    'a rental that cost less',
    { ...rental, isFareIncreased: false, isFareDecreased: true, ...further },
    'The fare went down by ₹40: the ride was shorter',
  ],
  [
    'a rental, further and later: no word of the wait',
    { ...rental, ...further, ...later(3900), ...waited },
    `${UP}: the ride was 2.4 km and 1 hr 5 min longer`,
  ],
  ['a rental, an hour later', { ...rental, ...later(3600) }, `${UP}: the ride was 1 hr longer`],
  [
    'a rental, nearly an hour later, and a wait',
    { ...rental, ...later(3599), ...waited },
    `${UP}: the ride was 59 min longer and wait was longer`,
  ],
])('%s', (_, change, text) => {
  expect(fareUpdatedText(change)).toBe(text);
});
