import type { Way } from './way';

/** From Teravin's home to a list that holds both a place and a metro station. */
export const transitSearchWay: Way = {
  name: 'transit search',
  story: 'transit',
  steps: [
    { name: 'search', go: rider => rider.press('home_where_are_you_going'), seen: 'plan_ride_destination' },
    {
      name: 'station found',
      go: rider => rider.type('plan_ride_destination', 'Whitefield'),
      seen: /^Whitefield Metro Station$/,
    },
    { name: 'place found', seen: /^Whitefield, Bangalore/ },
  ],
};
