import type { FlowStatus } from '@/api/entities/rides/flow-status';
import { fetchBookingListPage } from '@/app/endpoints/booking-list-v2';
import { logOut } from '@/app/rider/auth-slice';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { onAction } from '@/app/store/device-writes';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { isBetweenSearches } from '../../lead-rider';
import { questionOf } from '../news/question';
import { namedJourneys } from './named-journeys';

/**
 * The journeys that were followed since the app has started. The rider knows of
 * them, and needn't be led there.
 */
const knownIds = new Set<string>();
onAction(sessionActions.setLiveJourneyId, ({ payload }) => {
  if (payload) knownIds.add(payload);
});
onAction(logOut, () => knownIds.clear());

const askForJourneys = questionOf(
  () =>
    fetchBookingListPage({ bookingRequestType: 'JourneyRequest', journeyStatus: 'INPROGRESS', limit: 10 }),
  ({ list }) =>
    list.flatMap(({ tag, contents }) => (tag === 'MultiModalRide' ? contents.journeyId : [])).reverse(),
);

/**
 * The journeys under way, the newest last. The status names one thing, so a ride, a
 * search or a rating hides them.
 */
async function journeysUnderWay(flow: FlowStatus): Promise<string[]> {
  if (flow.status === 'IDLE') return [];
  if (flow.status === 'ACTIVE_JOURNEYS') return flow.journeys?.map(({ id }) => id) ?? [];
  return askForJourneys();
}

function openJourney() {
  const { uiConfig } = selectAppConfig(store.getState());
  const startScreens = [
    'homeTab_homeScreen',
    uiConfig.defaultToPassTabForPassHolders && 'passesTab_homeScreen',
  ];
  const route = navigationRef.getCurrentRoute()?.name ?? 'homeTab_homeScreen';
  if (isBetweenSearches(store.getState()) && startScreens.includes(route)) navigate('liveTab_homeScreen');
}

/**
 * Follows the journey that the rider is on, as the backend says. With `mayOpen` it is also
 * opened, unless the rider knows of it.
 */
export async function learnJourneys(flow: FlowStatus, { mayOpen = false } = {}) {
  const state = store.getState();
  const followedId = selectLiveJourneyId(state);
  if (!selectAppConfig(state).flowConfig.enableLiveTracking) return;
  const journeyIds = await journeysUnderWay(flow);
  const hasOpenedAnother = selectLiveJourneyId(store.getState()) !== followedId;
  if (journeyIds.length === 0 || hasOpenedAnother) return;
  const knownBefore = new Set(knownIds);
  const journeyId = await namedJourneys.follow(journeyIds);
  if (!journeyId) return;
  knownIds.add(journeyId);
  if (mayOpen && !knownBefore.has(journeyId)) openJourney();
}
