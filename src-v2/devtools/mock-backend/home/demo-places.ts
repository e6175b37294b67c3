/*
 * Fills the home screen's sights and events for the city that the map draws, if it is in India.
 * `demoPlaces` finds the city, has `spotsOf` and `eventsOf` write its name and state into fixed
 * texts, and files the result under the city's key. Other cities get empty lists. The places are
 * Bangalore's, and their coordinates pass through `laid` before they are used.
 */
import type { LatLong } from '@/app/session/places';
import { getCityFromCode } from '@/config/cities';
import { everyCity } from '@/config/remote-defaults/cities';
import type { ExploreItem, NearbyEvent } from '@/config/remote-defaults/screens/home-sections';
import { laid } from '@/maps/city/city-place';
import { drawnCity, type ServedCity } from '../city/served-cities';
import { addressOf } from '../profile/asset-address';

/**
 * Functions, so that an address is worked out when a card is built and not on import. Each
 * `require` has its path written out, because the bundler must find the picture without running
 * the code.
 */
const picture = {
  lake: () => addressOf(require('../events/pictures/lake.jpg')),
  museum: () => addressOf(require('../events/pictures/museum.jpg')),
  palace: () => addressOf(require('../events/pictures/palace.jpg')),
  park: () => addressOf(require('../events/pictures/park.jpg')),
  temple: () => addressOf(require('../events/pictures/temple.jpg')),
  concert: () => addressOf(require('../events/pictures/concert.jpg')),
};

/**
 * Only the first spot is named after the city; the others keep their names and have just the city
 * and state in their addresses. The last one isn't a place: it has no coordinates or address, and
 * carries a link instead.
 */
const spotsOf = ({ name: city, state }: ServedCity): ExploreItem[] => [
  {
    name: `${city} Palace`,
    description: 'Towers, ballrooms and a garden',
    category: 'heritage',
    ...laid({ lat: 12.9987, lon: 77.592 }),
    address: `Palace Road, Vasanth Nagar, ${city}, ${state}, India`,
    image: picture.palace(),
  },
  {
    name: 'Bull Temple',
    description: 'One bull from a single rock',
    category: 'heritage',
    ...laid({ lat: 12.9429, lon: 77.5683 }),
    address: `Bugle Rock, Basavanagudi, ${city}, ${state}, India`,
    image: picture.temple(),
  },
  {
    name: 'Halasuru Lake',
    description: 'Boats among the islands',
    category: 'park',
    ...laid({ lat: 12.9826, lon: 77.62 }),
    address: `Kensington Road, Halasuru, ${city}, ${state}, India`,
    image: picture.lake(),
  },
  {
    name: 'Cubbon Park Museum',
    description: 'Engines that you can start yourself',
    category: 'museum',
    ...laid({ lat: 12.9752, lon: 77.5963 }),
    address: `Kasturba Road, Cubbon Park, ${city}, ${state}, India`,
    image: picture.museum(),
  },
  {
    name: 'What’s on this month',
    description: 'The city’s calendar',
    category: 'event',
    image: picture.concert(),
    dynamic_action: { contents: { url: 'https://www.rombu.example/whats-on' } },
  },
];

/**
 * The part of an event card that leads to a booking. It is spread into the card, so it also sets
 * the button's title; a card that opens a link sets its own title and action instead.
 */
const ridesOf = (title: string, fullAddress: string, { lat, lon }: LatLong) => ({
  buttonTitle: 'Book a ride',
  rideData: { title, fullAddress, lat, lon },
});

/**
 * One card of each kind: the concert's button books a ride to the Glass House, the fair's opens a
 * page.
 */
const eventsOf = ({ name: city, state }: ServedCity): NearbyEvent[] => [
  {
    title: 'Music on the lawn',
    subtitle: 'Glass House, Lalbagh',
    subtitle2: 'Saturday, 6 pm',
    image: picture.concert(),
    ...ridesOf(
      'Lalbagh Glass House',
      `Lalbagh, Mavalli, ${city}, ${state}, India`,
      laid({ lat: 12.9507, lon: 77.5848 }),
    ),
  },
  {
    title: 'The night fair',
    subtitle: 'Palace Grounds',
    subtitle2: 'Every evening',
    image: picture.park(),
    buttonTitle: 'See more',
    action: 'openLink',
    actionPayload: 'https://www.rombu.example/night-fair',
  },
];

/**
 * Serves as the value for cities without events and as the base for the drawn city, so both have
 * the same fields.
 */
const noEvents = {
  eventsCell: [] as NearbyEvent[],
  topTitle: '',
  bottomImageUrl: '',
  topLottieUrl: '',
  backgroundColor: '',
};

/** What there is to see in the drawn city. Its temples and palaces are India's. */
export function demoPlaces() {
  // The check also covers having no drawn city, since `undefined` isn't 'India' either. The empty
  // object then adds no remote values when the caller spreads it.
  const city = drawnCity();
  if (city?.country !== 'India') return {};
  const key = getCityFromCode(city.code);
  const events = { topTitle: `This week in ${city.name}`, backgroundColor: '#FFE9DC' };
  return {
    explore_section: everyCity<ExploreItem[]>([], { [key]: spotsOf(city) }),
    nearby_events: everyCity(noEvents, { [key]: { ...noEvents, ...events, eventsCell: eventsOf(city) } }),
  };
}
