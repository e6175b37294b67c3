import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { answerOf } from '@/app/http/answer-of';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { getBoolItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { appUpdate } from '@/platform/app-update/app-update';
import { useAutoAcceptLegalPolicies } from '@/profile/legal/use-auto-accept-legal-policies';
import { syncProfile } from './sync-profile';
import { usePaymentStart } from './use-payment-start';

const EntryPoints = lazyHelper(
  'Links are not followed:',
  async () => (await import('../incoming-links/EntryPoints')).EntryPoints,
);

const checkForUpdates = () =>
  quietly('The update check failed:', () =>
    appUpdate.check(selectNewFeatureFlags(store.getState()).appUpdateMethod),
  );

/** The rider's first completed ride is told once. */
async function checkForFirstRide() {
  if (getBoolItem('FIRST_RIDE_COMPLETE')) return;
  const [{ bookingListApi }, { firstRideCompletedEvent }] = await Promise.all([
    import('@/ride/booking/endpoints/booking-list'),
    import('@/ride/first-ride-events'),
  ]);
  const { rideBookingListGet } = bookingListApi.endpoints;
  const completed = dispatch(rideBookingListGet.initiate({ limit: 2, status: 'COMPLETED' }));
  firstRideCompletedEvent(await answerOf(completed));
}

/** What the app does whenever a signed-in rider comes to it. It shows nothing. */
export function Main() {
  usePaymentStart();
  useAutoAcceptLegalPolicies();
  useEffect(() => {
    void checkForUpdates();
    void syncProfile();
    void quietly('No look at the first ride:', checkForFirstRide);
  }, []);
  return <EntryPoints />;
}
