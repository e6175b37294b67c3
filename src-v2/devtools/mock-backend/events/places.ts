/*
 * Lists the places that sell tickets, with their pictures, opening times, sub-places and closed
 * days. The lists are built on each call, because their dates are counted from the mock clock's
 * present day in India. Hours are written in India's time and sent as UTC texts. A place's id
 * links it to its services in `services.ts`, and its `platformFee` goes into the price of a
 * booking.
 */
import { Asset } from 'expo-asset';
import { IST_OFFSET_MS } from '@/app/time/india-time';
import { laid } from '@/maps/city/city-place';
import { mockClock } from '../mock-clock';

// The pictures are made by scripts/make-place-pictures.mjs.
const pictures = {
  park: require('./pictures/park.jpg'),
  museum: require('./pictures/museum.jpg'),
  palace: require('./pictures/palace.jpg'),
  temple: require('./pictures/temple.jpg'),
  safari: require('./pictures/safari.jpg'),
  lake: require('./pictures/lake.jpg'),
  concert: require('./pictures/concert.jpg'),
};

/** The browser's files have addresses without a host, which the app would take for the names of pictures. */
function pictureOf(name: keyof typeof pictures) {
  const { uri } = Asset.fromModule(pictures[name]);
  // Only an address that starts with a slash gets the page's origin in front; one with a scheme of
  // its own is passed on as it is.
  return uri.startsWith('/') ? `${globalThis.location?.origin}${uri}` : uri;
}

/** India's day, that many days from today. */
export const dayIn = (days: number) =>
  new Date(mockClock.now() + IST_OFFSET_MS + days * 86_400_000).toISOString().slice(0, 10);

/** The backend's UTC text for an hour of India's clock: 9.5 is half past nine. */
export const utc = (hour: number) => new Date(hour * 3_600_000 - IST_OFFSET_MS).toISOString().slice(11, 19);

const faqs = [
  { question: 'Do I need to print my ticket?', answer: 'No. Show the code in the app at the gate.' },
  { question: 'Can I come on another day?', answer: 'A ticket holds only for the day that you chose.' },
];
const termsAndConditions = [
  'Tickets are not refundable and cannot be passed on.',
  'Each code admits its visitors once.',
  'Children may be asked for proof of their age.',
];

/**
 * Spread into a place that opens on a regular pattern, from 300 days ago to 90 days ahead. Hours
 * may pass midnight, since only the time of day is kept: closing at 24.5 becomes `19:00:00`, and
 * opening at 5 becomes `23:30:00`, which is the UTC day before. `days` is only a text to show; it
 * closes nothing.
 */
const daily = (days: string, opens: number, closes: number, ...facts: [string, string][]) => ({
  isRecurring: true,
  startDate: dayIn(-300),
  endDate: dayIn(90),
  openTimings: utc(opens),
  closeTimings: utc(closes),
  metadata: [['ticketDay', days], ...facts].map(([key, value]) => ({ key, value })),
});

/**
 * Names the fields that this backend reads itself; everything else is passed through to the app.
 */
interface Listed {
  id: string;
  name: string;
  placeType: string;
  iconUrl: string;
  lat: number;
  lon: number;
  /**
   * With the tag `Percentage`, `contents` is a percentage of the tickets' price; with another tag
   * it is an amount in rupees for the whole booking.
   */
  platformFee?: { tag: string; contents: number };
  [field: string]: unknown;
}

/**
 * Each place is laid over the shared defaults, so its own `status` wins over Active, and the
 * fields from `laid` win over both. `pricingOnwards` is written by hand and has to follow
 * `services.ts`: the park's 250 is the price of a late laser show. ComingSoon and Inactive places
 * stay in the list, with their status to tell them apart.
 */
export const allPlaces = (): Listed[] =>
  [
    {
      id: 'lake',
      name: 'Halasuru Lake Boating',
      placeType: 'Boating',
      iconUrl: pictureOf('lake'),
      lat: 12.9826,
      lon: 77.62,
      venue: 'Kensington Road, Halasuru',
      description:
        'Half an hour on the water among the lake’s three islands. Life jackets are given at the jetty.',
      pricingOnwards: 150,
      ...daily('Daily', 7, 18, ['Duration', '30 minutes']),
    },
    {
      id: 'park',
      name: 'Starlight Fun Park',
      placeType: 'AmusementPark',
      iconUrl: pictureOf('park'),
      lat: 12.9987,
      lon: 77.592,
      venue: 'Jayamahal Road, Palace Grounds',
      description:
        'Thirty rides, a giant wheel and a laser show over the fountains, open until after midnight.',
      pricingOnwards: 250,
      platformFee: { tag: 'Percentage', contents: 2 },
      customTabs: (['park', 'concert', 'lake'] as const).map(name => ({
        header: 'Gallery',
        body: pictureOf(name),
      })),
      ...daily(
        'Daily',
        11,
        24.5,
        ['Age', 'Three years and up'],
        ['Access', 'Step-free, wheelchairs at the gate'],
      ),
    },
    {
      id: 'museum',
      name: 'City Science Museum',
      placeType: 'Museum',
      iconUrl: pictureOf('museum'),
      lat: 12.9752,
      lon: 77.5963,
      venue: 'Kasturba Road, Cubbon Park',
      description:
        'Four floors of engines, rockets and things to try with your own hands, and a planetarium.',
      pricingOnwards: 40,
      platformFee: { tag: 'Flat', contents: 5 },
      ...daily('Tue to Sun', 9.5, 18, ['Duration', 'About three hours']),
    },
    {
      id: 'concert',
      name: 'Ragas under the Stars',
      placeType: 'Other',
      iconUrl: pictureOf('concert'),
      lat: 12.9507,
      lon: 77.5848,
      venue: 'Glass House lawn, Lalbagh',
      description: 'An evening of veena, flute and mridangam on the lawn.',
      pricingOnwards: 499,
      isRecurring: false,
      startDate: dayIn(9),
      endDate: dayIn(9),
      openTimings: utc(19),
      closeTimings: utc(22),
      metadata: [{ key: 'gateOpenTime', value: '6:00 PM' }],
    },
    {
      id: 'palace',
      name: 'The Summer Palace',
      placeType: 'HeritageSite',
      iconUrl: pictureOf('palace'),
      lat: 12.9593,
      lon: 77.5737,
      venue: 'Albert Victor Road, Chamarajpet',
      description: 'Teak pillars, painted balconies and a quiet garden in the middle of the old town.',
      platformFee: { tag: 'Percentage', contents: 5 },
      ...daily('Daily', 8.5, 17.5),
    },
    {
      id: 'temple',
      name: 'Hill Temple',
      placeType: 'ReligiousSite',
      iconUrl: pictureOf('temple'),
      lat: 12.9429,
      lon: 77.5683,
      venue: 'Bugle Rock, Basavanagudi',
      description: 'A special entry without the queue.',
      ...daily('Daily', 5, 20),
    },
    {
      id: 'safari',
      name: 'Forest Safari',
      placeType: 'WildLifeSanctuary',
      iconUrl: pictureOf('safari'),
      lat: 12.88,
      lon: 77.597,
      venue: 'Bannerghatta Road',
      status: 'ComingSoon',
      description: 'Elephants, deer and bears, seen from a bus.',
    },
    {
      id: 'gallery',
      name: 'Old Print Gallery',
      placeType: 'ArtGallery',
      iconUrl: pictureOf('museum'),
      lat: 12.99,
      lon: 77.588,
      status: 'Inactive',
    },
  ].map(place => ({ status: 'Active', faqs, termsAndConditions, ...place, ...laid(place) }));

/**
 * Builds the whole list for each lookup, and gives undefined for an unknown id.
 */
export const findPlace = (id: string | undefined) => allPlaces().find(place => place.id === id);

/**
 * The id `island-jetty` is also tested in `services.ts`, where it leaves out the motor boats;
 * rename it in both.
 */
const jetties = [
  ['north-jetty', 'North jetty', 'By the main gate, pedal boats and motor boats'],
  ['island-jetty', 'Island jetty', 'Across the footbridge, pedal boats only'],
];

export const subPlacesOf = (ticketPlaceId: string) =>
  (ticketPlaceId === 'lake' ? jetties : []).map(([id, name, description]) => ({
    id,
    name,
    description,
    ticketPlaceId,
    subPlaceType: 'Dock',
    isActive: true,
    createdAt: mockClock.iso(),
    updatedAt: mockClock.iso(),
  }));

/** The museum is closed on Mondays. */
export function closedDaysOf(placeId: string) {
  // Today and the 90 days after it, the same end as in `daily`. A date without a time is parsed as
  // midnight UTC, so the UTC getters below return that very day in any time zone.
  const days = Array.from({ length: 91 }, (_, index) => new Date(dayIn(index)));
  // Day 1 is Monday. Any other place ends up with no closed days and an empty answer.
  const closed = days.filter(day => placeId === 'museum' && day.getUTCDay() === 1);
  // Months are counted from 0 here and from 1 in the answer, in the order in which they come up:
  // from 15 November they are 11, 12, 1 and 2. A span of 91 days can't reach the same month of
  // another year, so the month alone is enough to group by.
  return [...new Set(closed.map(day => day.getUTCMonth()))].map(month => ({
    month: month + 1,
    closedDays: closed.filter(day => day.getUTCMonth() === month).map(day => day.getUTCDate()),
  }));
}
