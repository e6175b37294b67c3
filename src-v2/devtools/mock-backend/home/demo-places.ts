import { everyCity } from '@/config/remote-defaults/cities';
import type { ExploreItem, NearbyEvent } from '@/config/remote-defaults/screens/home-sections';
import { addressOf } from '../profile/asset-address';

const picture = {
  lake: () => addressOf(require('../events/pictures/lake.jpg')),
  museum: () => addressOf(require('../events/pictures/museum.jpg')),
  palace: () => addressOf(require('../events/pictures/palace.jpg')),
  park: () => addressOf(require('../events/pictures/park.jpg')),
  temple: () => addressOf(require('../events/pictures/temple.jpg')),
  concert: () => addressOf(require('../events/pictures/concert.jpg')),
};

const spotsOfBangalore = (): ExploreItem[] => [
  {
    ...{ name: 'Bangalore Palace', description: 'Towers, ballrooms and a garden', category: 'heritage' },
    ...{ lat: 12.9987, lon: 77.592, address: 'Palace Road, Vasanth Nagar, Bangalore, Karnataka, India' },
    image: picture.palace(),
  },
  {
    ...{ name: 'Bull Temple', description: 'One bull from a single rock', category: 'heritage' },
    ...{ lat: 12.9429, lon: 77.5683, address: 'Bugle Rock, Basavanagudi, Bangalore, Karnataka, India' },
    image: picture.temple(),
  },
  {
    ...{ name: 'Halasuru Lake', description: 'Boats among the islands', category: 'park' },
    ...{ lat: 12.9826, lon: 77.62, address: 'Kensington Road, Halasuru, Bangalore, Karnataka, India' },
    image: picture.lake(),
  },
  {
    ...{ name: 'Cubbon Park Museum', description: 'Engines that you can start yourself', category: 'museum' },
    ...{ lat: 12.9752, lon: 77.5963, address: 'Kasturba Road, Cubbon Park, Bangalore, Karnataka, India' },
    image: picture.museum(),
  },
  {
    ...{ name: 'What’s on this month', description: 'The city’s calendar', category: 'event' },
    image: picture.concert(),
    dynamic_action: { contents: { url: 'https://www.rombu.example/whats-on' } },
  },
];

const ridesOf = (title: string, fullAddress: string, lat: number, lon: number) => ({
  buttonTitle: 'Book a ride',
  rideData: { title, fullAddress, lat, lon },
});

const eventsOfBangalore = (): NearbyEvent[] => [
  {
    title: 'Music on the lawn',
    subtitle: 'Glass House, Lalbagh',
    subtitle2: 'Saturday, 6 pm',
    image: picture.concert(),
    ...ridesOf('Lalbagh Glass House', 'Lalbagh, Mavalli, Bangalore, Karnataka, India', 12.9507, 77.5848),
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

export const demoPlaces = () => ({
  explore_section: everyCity<ExploreItem[]>([], { bangalore: spotsOfBangalore() }),
  nearby_events: everyCity(
    {
      eventsCell: [] as NearbyEvent[],
      topTitle: '',
      bottomImageUrl: '',
      topLottieUrl: '',
      backgroundColor: '',
    },
    {
      bangalore: {
        eventsCell: eventsOfBangalore(),
        topTitle: 'This week in Bangalore',
        bottomImageUrl: '',
        topLottieUrl: '',
        backgroundColor: '#FFE9DC',
      },
    },
  ),
});
