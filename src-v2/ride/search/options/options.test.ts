/*
 * Checks the path from the server's estimates and quotes to what the rider sees and books. The
 * first tests convert API entities into pricing items. The later ones build items by hand with
 * `option`, turn them into cards with `buildPricingItemSections`, and go back from a card to its
 * options with `optionsBehind`. The last one checks the fare after pet charge and discounts. The
 * fixtures are shared between tests and never changed; a variant is made by spreading one into a
 * new object.
 */
import type { EstimateAPIEntity } from '@/api/entities/rides/estimates';
import type { OfferRes, QuoteAPIEntity } from '@/api/entities/rides/quotes';
import { applyAgencyRule } from '../pricing/agency-names';
import { convertEstimateToPricingItem, convertQuoteToPricingItem } from '../pricing/convert-to-pricing-item';
import type { PricingItem } from '../pricing/pricing-item';
import { chosenCard, optionsBehind } from './card-choice';
import { buildPricingItemSections, type OptionContext, offeredItems } from './estimate-sections';
import { bookAnyGroup } from './grouped-cards';
import { type FareBasis, priceToShow } from './price-display';
import { AMBULANCE_SERVICE, BOOK_ANY } from './service-tiers';

const inr = (amount: number) => ({ amount, currency: 'INR' as const });
/**
 * Gives each bound both as a bare number and with its currency, as the API type asks. The
 * converter reads only the amounts with a currency.
 */
const range = (min: number, max: number) => ({
  minFare: min,
  minFareWithCurrency: inr(min),
  maxFare: max,
  maxFareWithCurrency: inr(max),
});

// Each row lists only the fields it is about, and null means that no item may come out. In the
// second row the lower bound is 0, which counts as missing, so the cost falls back to the
// estimated 110 while the upper end stays 120. In the last row 0 seats become the usual 4 and an
// empty agency name becomes undefined.
test.each<[string, Partial<EstimateAPIEntity>, Partial<PricingItem> | null]>([
  ['a fare range', { totalFareRange: range(100, 120) }, { cost: 100, toCost: 120 }],
  [
    'a range that starts at nothing',
    { totalFareRange: range(0, 120), estimatedFareWithCurrency: inr(110) },
    { cost: 110, toCost: 120 },
  ],
  ['no range', { estimatedFareWithCurrency: inr(90) }, { cost: 90, toCost: 90 }],
  ['no fare at all', {}, null],
  [
    'no seats told',
    { estimatedFareWithCurrency: inr(90), vehicleServiceTierSeatingCapacity: 0, agencyName: '' },
    { minVehicleServiceTierSeatingCapacity: 4, agencyName: undefined, tripMode: 'DynamicOffer' },
  ],
])('an estimate with %s', (_, estimate, expected) => {
  const item = convertEstimateToPricingItem({ id: 'e', ...estimate });
  // `toMatchObject` ignores fields that the row doesn't mention, so a new field on the item breaks
  // nothing here.
  if (expected) expect(item).toMatchObject(expected);
  else expect(item).toBeNull();
});

/**
 * Shared by rows that expect different trip modes, which shows that a `tripCategory` on the quote
 * outweighs the product type in its details.
 */
const zoneDetails = { fareProductType: 'OneWaySpecialZoneAPIDetails', contents: { quoteId: 'q' } } as const;
const outOfTown = {
  fareProductType: 'INTER_CITY',
  contents: { roundTrip: true },
} as QuoteAPIEntity['quoteDetails'];

// The first three rows differ only in `tripCategory`. The last two leave it out, so mode and
// category have to come from `fareProductType`; only the `INTER_CITY` details can make a round
// trip.
test.each<[QuoteAPIEntity['tripCategory'], QuoteAPIEntity['quoteDetails'], Partial<PricingItem>]>([
  [
    { tag: 'OneWay', contents: 'OneWayRideOtp' },
    zoneDetails,
    { tripMode: 'RideOtp', tripCategory: 'OneWay' },
  ],
  [
    { tag: 'Rental', contents: 'OnDemandStaticOffer' },
    zoneDetails,
    { tripMode: 'StaticOffer', tripCategory: 'Rental' },
  ],
  [
    { tag: 'Ambulance', contents: 'OneWayOnDemandDynamicOffer' },
    zoneDetails,
    { tripMode: 'DynamicOffer', tripCategory: 'Ambulance' },
  ],
  [undefined, zoneDetails, { tripMode: 'RideOtp', tripCategory: 'OneWay' }],
  [undefined, outOfTown, { tripMode: 'StaticOffer', tripCategory: 'InterCity', isRoundTrip: true }],
])('a quote for %j', (tripCategory, quoteDetails, expected) => {
  const quote = { id: 'q', estimatedFareWithCurrency: inr(300), tripCategory, quoteDetails };
  expect(convertQuoteToPricingItem({ onDemandCab: quote })).toMatchObject(expected);
  // An offer with neither `onDemandCab` nor `onRentalCab` holds no ride, so the converter gives
  // null instead of throwing.
  expect(convertQuoteToPricingItem({ metro: {} } as OfferRes)).toBeNull();
});

/**
 * The id doubles as the tier name, so the tests can tell cards apart by name. Without overrides it
 * is a sedan estimate from 100 to 120.
 */
const option = (id: string, more: Partial<PricingItem> = {}): PricingItem => ({
  id,
  tripMode: 'DynamicOffer',
  tripCategory: 'OneWay',
  serviceTierName: id,
  serviceTierType: 'SEDAN',
  serviceTierShortDesc: '',
  cost: 100,
  toCost: 120,
  estimatedFareWithCurrency: inr(100),
  fareBreakup: [],
  smartTipSuggestion: {},
  minVehicleServiceTierSeatingCapacity: 4,
  maxVehicleServiceTierSeatingCapacity: 4,
  isInsured: false,
  isRoundTrip: false,
  ...more,
});

test('agencies are named only when each option has one and they differ', () => {
  const [meru, ola] = [option('a', { agencyName: 'Meru' }), option('b', { agencyName: 'Ola' })];
  const named = (items: PricingItem[]) => applyAgencyRule(items).map(({ agencyName }) => agencyName);
  expect(named([meru, ola])).toEqual(['Meru', 'Ola']);
  expect(named([meru, meru])).toEqual([undefined, undefined]);
  // One option without an agency is enough to remove the names from all three, even though the
  // other two differ.
  expect(named([meru, ola, option('c')])).toEqual([undefined, undefined, undefined]);
});

/**
 * The neutral case; each test overrides only what it is about. With position 0, "Book Any" is
 * expected as the first card wherever there is one.
 */
const context: OptionContext = {
  isPetRide: false,
  isAmbulanceWanted: false,
  isBusinessTrip: false,
  businessOrder: [],
  bookAnyPosition: 0,
};
const auto = option('auto', { serviceTierType: 'AUTO_RICKSHAW', cost: 60, toCost: 70 });
const sedan = option('sedan');
/**
 * Same tier as `sedan` but with a fixed fare, so the two are one card at a zone with gates and two
 * cards elsewhere.
 */
const queue = option('queue', { tripMode: 'StaticOffer', cost: 90, toCost: 90 });
const suv = option('suv', { serviceTierType: 'SUV', cost: 200, toCost: 260 });
const oxygen = option('oxygen', { serviceTierType: 'AMBULANCE_AC_OXY', cost: 700, toCost: 900 });
/**
 * Has no upper fare, so a span over it must use its cost of 500 for both ends.
 */
const plain = option('plain', { serviceTierType: 'AMBULANCE_TAXI', cost: 500, toCost: undefined });
/**
 * The title must be exactly `PET_CHARGES`, as that is how the price code finds the charge. Options
 * without this entry count as not taking pets.
 */
const pets = { fareBreakup: [{ title: 'PET_CHARGES', priceWithCurrency: inr(30) }] };

// "Book Any" appears only where it would stand for more than one option, and ambulances beside
// cars fold into a single card that it leaves out. The pet filter gives way when it would leave
// nothing, so the lone auto stays. On a business trip the listed tiers lead in their given order
// and the unlisted auto follows.
test.each<[string, PricingItem[], Partial<OptionContext>, string[]]>([
  ['one option', [auto], {}, ['auto']],
  ['several', [auto, sedan, suv], {}, [BOOK_ANY, 'auto', 'sedan', 'suv']],
  ['a zone that sells its gates apart', [sedan, queue], {}, ['sedan', 'queue']],
  ['a zone with gates', [sedan, queue], { isZoneWithGates: true }, ['sedan']],
  ['ambulances beside cars', [sedan, oxygen, plain], {}, ['sedan', AMBULANCE_SERVICE]],
  [
    'only ambulances wanted',
    [sedan, oxygen, plain],
    { isAmbulanceWanted: true },
    [BOOK_ANY, 'oxygen', 'plain'],
  ],
  ['a pet', [auto, { ...suv, ...pets }], { isPetRide: true }, ['suv']],
  ['a pet that nobody takes', [auto], { isPetRide: true }, ['auto']],
  [
    'a business trip',
    [auto, sedan, suv],
    { isBusinessTrip: true, businessOrder: ['SUV', 'SEDAN'] },
    [BOOK_ANY, 'suv', 'sedan', 'auto'],
  ],
])('the cards for %s', (_, items, more, names) => {
  // The sections are flattened, so these rows fix the order of the cards but not which section
  // holds them.
  const cards = buildPricingItemSections(items, { ...context, ...more }).flatMap(({ data }) => data);
  expect(cards.map(({ serviceTierName }) => serviceTierName)).toEqual(names);
});

test('a card that stands for several options spans their fares', () => {
  const cards = buildPricingItemSections([sedan, queue, suv, oxygen, plain], {
    ...context,
    isZoneWithGates: true,
  });
  // Sedan at 100 to 120 and queue at 90 merge into 90 to 120. With the SUV at 200 to 260, "Book
  // Any" then spans 90 to 260. The ambulances reach 900 but stay out of that span and have a card
  // of their own.
  const fares = cards.flatMap(({ data }) => data.map(({ cost, toCost }) => [cost, toCost]));
  expect(fares).toEqual([
    [90, 260],
    [90, 120],
    [200, 260],
    [500, 900],
  ]);
});

test.each([
  ['nothing', [], undefined],
  ['one option', [sedan], 'sedan'],
  ['a group', [auto, sedan], BOOK_ANY],
  ['one ambulance', [plain], AMBULANCE_SERVICE],
])('the card that stands out for %s', (_, chosen, name) => {
  const items = [auto, sedan, oxygen, plain];
  const cards = buildPricingItemSections(items, context).flatMap(({ data }) => data);
  const card = chosenCard(cards, chosen);
  expect(card?.serviceTierName).toBe(name);
  const bookAny = bookAnyGroup(offeredItems(items, context));
  // Goes back from the card to its options and must arrive at the same choice. The ambulance row
  // is left out because its card covers both ambulances while only one was chosen.
  if (card && name !== AMBULANCE_SERVICE) expect(optionsBehind(card, items, bookAny)).toEqual(chosen);
});

test('of two cards with one name, the chosen one stands out', () => {
  const cards = [sedan, { ...queue, serviceTierName: 'sedan' }];
  // `toBe` asks for the same object. A lookup by name alone would return the first card for both
  // and fail on the second.
  for (const card of cards) expect(chosenCard(cards, [card])).toBe(card);
});

test('"Book any" asks for what its card spans', () => {
  const withPet = { ...context, isPetRide: true };
  const items = [auto, { ...sedan, ...pets }, { ...suv, ...pets }];
  // The first card is "Book Any". The auto has no pet charge, so it must be missing both from the
  // options behind the card and from its span: with it, the fare would start at 60 instead of 100.
  const [card] = buildPricingItemSections(items, withPet).flatMap(({ data }) => data);
  const behind = card && optionsBehind(card, items, bookAnyGroup(offeredItems(items, withPet)));
  expect(behind?.map(({ id }) => id)).toEqual(['sedan', 'suv']);
  expect([card?.cost, card?.toCost]).toEqual([100, 260]);
});

// Nothing is behind such a card, even though a bookable sedan is among the items.
test('an option of a tier that the app does not know cannot be chosen', () => {
  const unknown = option('new', { serviceTierType: 'UNKNOWN_SERVICE_TYPE' });
  expect(optionsBehind(unknown, [unknown, sedan], [])).toEqual([]);
});

// Starts from 100 to 120. The pet adds 30 to both ends, but not to a fixed fare. A personal trip
// takes off 10. The business discount of 500 exceeds the fare, which stops at 0 rather than going
// negative.
test.each<[FareBasis & Partial<Pick<PricingItem, 'tripMode'>>, number, number]>([
  [{ isPetRide: false, tripType: undefined }, 100, 120],
  [{ isPetRide: true, tripType: undefined }, 130, 150],
  [{ isPetRide: true, tripType: undefined, tripMode: 'StaticOffer' }, 100, 120],
  [{ isPetRide: false, tripType: 'PERSONAL' as const }, 90, 110],
  [{ isPetRide: false, tripType: 'BUSINESS' as const }, 0, 0],
])('the fare to show for %j', ({ tripMode = 'DynamicOffer', ...asked }, lowest, highest) => {
  // Both discounts are on the item in every row, so the rows without a trip type also show that
  // neither applies unasked. No maximum is set, so both ends drop by the same amount.
  const discounts = {
    personalDiscountInfo: { personalDiscount: 10 },
    businessDiscountInfo: { businessDiscount: 500 },
  };
  // `tripMode` belongs to the item and not to the basis, which is why it is split off from `asked`
  // above.
  const { discountedCost, discountedToCost } = priceToShow(
    option('a', { ...pets, ...discounts, tripMode }),
    asked,
  );
  expect([discountedCost, discountedToCost]).toEqual([lowest, highest]);
});
