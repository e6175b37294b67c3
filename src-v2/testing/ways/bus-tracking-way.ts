import type { Way } from './way';

/** From a route's buses, by way of a similar route and another stop, to the fare. */
export const busTrackingWay: Way = {
  name: 'bus tracking',
  story: 'bus-route',
  steps: [
    {
      name: 'buses',
      async before(rider) {
        await rider.turn('freezeBuses');
        // Similar routes give way to an ad.
        await rider.turn('setSwitch', 'adNetworkAnswers', 'fails');
      },
      seen: 'similar-route-V-335E',
    },
    { name: 'a similar route', go: rider => rider.press('similar-route-V-335E'), seen: 'similar-route-335E' },
    { name: 'back', go: rider => rider.press('back-button'), seen: 'similar-route-V-335E' },
    {
      name: 'another boarding stop',
      async go(rider) {
        if (!(await rider.sees('bus-stop-picker'))) await rider.press('bus-boarding-stop');
        await rider.press(/^Domlur$/);
      },
      seen: /(at|from) Domlur|^Board now$/,
    },
    { name: 'where to', go: rider => rider.press('book-ticket-button'), seen: 'station-list' },
  ],
};
