import { useEffect, useState } from 'react';
import { journeyProgress } from '@/app/analytics/telemetry/booking/journey-progress';
import { quietly } from '@/app/async/quietly';
import { answerOf } from '@/app/http/answer-of';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { isSearchRunning } from '@/app/session/driver-search';
import { selectLocationSharingContext, selectShowReviewModal } from '@/app/session/session-selectors';
import { useAskOnReturn } from '@/app/session/use-ask-on-return';
import { getBoolItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { useAutoAcceptLegalPolicies } from '@/auth/legal/use-auto-accept-legal-policies';
import { namesOfUnderWay } from '@/auth/session/under-way';
import { selectNewFeatureFlags } from '@/config/selectors';
import { appUpdate } from '@/platform/app-update/app-update';
import { namedJourneys } from '@/ride/lifecycle/flow-status/named-journeys';
import { syncProfile } from './sync-profile';
import { usePaymentStart } from './use-payment-start';

const EntryPoints = lazyHelper(
  'Links are not followed:',
  async () => (await import('../incoming-links/EntryPoints')).EntryPoints,
);

const ReviewPromptModal = lazyHelper(
  'No question about a review:',
  async () => (await import('@/support/app-review/ReviewPromptModal')).ReviewPromptModal,
);

const JourneyFollower = lazyHelper(
  'The journey is not followed:',
  async () => (await import('@/transit/live-screens/JourneyFollower')).JourneyFollower,
);

namedJourneys.follow = async journeyIds =>
  (await import('@/transit/live/follow-named')).followNamed(journeyIds);

/** Loads the sheet when it is first wanted, and keeps it so that it can slide away. */
function ReviewPrompt() {
  const isWanted = useAppSelector(selectShowReviewModal);
  const [wasWanted, setWasWanted] = useState(false);
  if (isWanted && !wasWanted) setWasWanted(true);
  return wasWanted && <ReviewPromptModal />;
}

/**
 * Whether the rider neither rides nor looks for a driver, has raised no SOS,
 * isn't paying and needs no ticket.
 */
async function loadIsAtRest() {
  const [{ hasLiveTicket }, { hasTicketForToday }] = await Promise.all([
    import('@/transit/tickets/offline-tickets'),
    import('@/events/tickets/kept-tickets'),
    // Knows of an SOS from before the app was closed.
    import('@/ride/safety/SafetyListener'),
  ]);
  return () => {
    const state = store.getState();
    return (
      !isSearchRunning() &&
      state.sos.sosStage === 'DeActivated' &&
      !selectLocationSharingContext(state) &&
      namesOfUnderWay(state).length === 0 &&
      !hasLiveTicket() &&
      !hasTicketForToday()
    );
  };
}

/** The store may take the screen only from a rider who doesn't need it. */
const checkForUpdates = (method: string) =>
  quietly('The update check failed:', async () => {
    const isAtRest = method === 'ignore_update' ? () => false : await loadIsAtRest();
    await appUpdate.checkAndUpdateApp(method, isAtRest);
  });

/** Reports the rider's first completed ride, once. */
async function checkForFirstRide() {
  if (getBoolItem('FIRST_RIDE_COMPLETE')) return;
  const [{ bookingListApi }, { firstRideCompletedEvent }] = await Promise.all([
    import('@/app/endpoints/booking-list'),
    import('@/ride/first-ride-events'),
  ]);
  const { rideBookingListGet } = bookingListApi.endpoints;
  const completed = dispatch(rideBookingListGet.initiate({ limit: 2, status: 'COMPLETED' }));
  firstRideCompletedEvent(await answerOf(completed));
}

/** What the app does whenever a signed-in rider comes to it. */
export function Main() {
  const hasJourney = useAppSelector(
    state => !!state.session.liveJourneyId || journeyProgress.isUnderWay(state),
  );
  usePaymentStart();
  useAutoAcceptLegalPolicies();
  // The operator's wish may come after the start.
  const updateMethod = useAppSelector(state => selectNewFeatureFlags(state).appUpdateMethod);
  useEffect(() => void checkForUpdates(updateMethod), [updateMethod]);
  // Messages go to one phone: to the rider's latest, so this one says that it is in use again.
  useAskOnReturn(syncProfile);
  useEffect(() => void quietly('No look at the first ride:', checkForFirstRide), []);
  return (
    <>
      <EntryPoints />
      <ReviewPrompt />
      {hasJourney && <JourneyFollower />}
    </>
  );
}
