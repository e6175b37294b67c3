/*
 * Steers the phone's live activity for a driver search through the native host. Each step goes
 * through tell, which does nothing where the host has no manager and doesn't wait for the result.
 * Listeners registered on loading end the search display when the search ends or a searched ride
 * opens.
 */
import { quietly } from '@/app/async/quietly';
import { driverSearch } from '@/app/session/driver-search';
import { rideOpened } from '@/app/session/ride-opened';
import { onAction } from '@/app/store/device-writes';
import type { LiveActivityManager } from '@/platform/host/native-host';
import { nativeHost } from '@/platform/host/native-host';

/** What the phone shows of a search while the app is closed. A host without it goes on without it. */
function tell(call: (host: LiveActivityManager) => unknown) {
  const host = nativeHost.LiveActivityManager;
  if (host) void quietly('Live activity:', () => call(host));
}

/**
 * The batches span 27 × 6 = 162 seconds for OneWay and 60 × 3 = 180 for the rest; startSearch
 * derives the expiry from that.
 */
const batchesOf = (tripCategory: string) =>
  tripCategory === 'OneWay' ? { batchTime: 27, totalBatches: 6 } : { batchTime: 60, totalBatches: 3 };

export const liveActivity = {
  startSearch(tripCategory: string, now = Date.now()) {
    const { batchTime, totalBatches } = batchesOf(tripCategory);
    const batch = {
      batchTime,
      batchingStartedAt: new Date(now).toISOString(),
      batchingExpireAt: new Date(now + batchTime * totalBatches * 1000).toISOString(),
      totalBatches,
    };
    // Comes before the start, as the other way round it could end the new activity too.
    tell(host => host.killSearchingLiveActivity());
    tell(host => host.startLiveActivity(batch, tripCategory));
  },
  updateSearch: () => tell(host => host.setLiveActivityIntent('UPDATE')),
  endSearch() {
    tell(host => host.killSearchingLiveActivity());
    tell(host => host.setLiveActivityIntent('START'));
  },
  /** The rider is in the app again and sees the search there. */
  leaveSearchToApp: () => tell(host => host.setLiveActivityIntent('DO_NOTHING')),
  removeEndedRides: () => tell(host => host.removeEndedLiveActivities()),
};

onAction(driverSearch.ended, liveActivity.endSearch);
onAction(rideOpened, ({ payload }) => {
  if (payload.searchedWith) liveActivity.endSearch();
});
