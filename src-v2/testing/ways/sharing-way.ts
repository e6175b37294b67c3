/*
 * Walks from the safety screen through a duration and a choice of people to a running share, then
 * stops it and ends at the sign it started from.
 */
import type { Way } from './way';

/** The rider shares their live location, and stops. */
export const sharingWay: Way = {
  name: 'sharing the location',
  story: 'safety',
  steps: [
    { name: 'safety', seen: 'safety_share_live_location' },
    {
      name: 'how long',
      go: rider => rider.press('safety_share_live_location'),
      seen: 'duration-option-15_MINUTES',
    },
    {
      name: 'with whom',
      // The whole body runs again on a repeated try, so the duration is chosen anew before it is
      // confirmed.
      async go(rider) {
        await rider.press('duration-option-15_MINUTES');
        await rider.press('share-live-location-confirm-button');
      },
      seen: 'share-location-all',
    },
    { name: 'shared', go: rider => rider.press('share-location-all'), seen: 'share-location-stop' },
    { name: 'stopped', go: rider => rider.press('share-location-stop'), seen: 'safety_share_live_location' },
  ],
};
