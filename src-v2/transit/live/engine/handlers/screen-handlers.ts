import { quietly } from '@/app/async/quietly';
import { goBack, navigate } from '@/app/routes/navigate';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { refsContext as refs, type SharedSheetRef } from '@/design/sheet/shared-refs/refs-context';
import { openOutside } from '@/platform/links/incoming-links';
import { buildBusTrackingNavParams } from '../../../buses/tracking-params';
import { selectJourneyLegs } from '../../../journey/journey-selectors';
import {
  goesBy,
  isConnected,
  isFinished,
  type LiveJourneyLeg,
  legBefore,
  PUBLIC_MODES,
} from '../../../journey/live-leg';
import { getOrder } from '../../../legs/leg-order';
import { isBookingStatusConfirmed } from '../../../legs/leg-status';
import { getLegTicketStatus, type LegTicketStatus } from '../../../tickets/ticket-status';
import { predictCurrentLegByInaccurateLocation } from '../checks/route-geometry';
import type { JourneyHandlerContext } from './handler-context';

export const navigateToOverviewScreen = goBack;
export function navigateToLiveJourneyDetail({ journeyId }: JourneyHandlerContext) {
  // The pop-up that leads there may lie over an open ticket.
  refs.ticketUIRef.current?.dismiss();
  navigate('liveJourneyDetail', { journeyId });
}
export const navigateToPassesScreen = () => navigate('passesTab_homeScreen');
export const showSafetyFeatures = ({ currentLeg }: JourneyHandlerContext) =>
  navigate('safetyTools', { bookingId: currentLeg.taxiBookingId });

export const hasTicket = ({ allLegs }: Pick<JourneyHandlerContext, 'allLegs'>) =>
  allLegs.some(leg => goesBy(leg, PUBLIC_MODES) && isBookingStatusConfirmed(leg.bookingStatus));

const LOST: readonly LegTicketStatus[] = ['expired', 'cancelled', 'failed'];

/**
 * What has become of the ticket for the ride that the rider is still to board; nothing while it is good, or a
 * pass takes its place. A change of lines needs no new one.
 */
export function lostTicketOf({ journeyId, allLegs }: Pick<JourneyHandlerContext, 'journeyId' | 'allLegs'>) {
  const next = allLegs.find(leg => goesBy(leg, PUBLIC_MODES) && !isFinished(leg));
  const before = legBefore(allLegs, next);
  if (next?.userState !== 'WAITING' || next.hasApplicablePasses || (before && isConnected(before, next)))
    return undefined;
  const order = getOrder(next.staticInfo.legOrder);
  const planned = selectJourneyLegs(store.getState(), journeyId).find(leg => leg.order === order);
  const status = planned && getLegTicketStatus(planned);
  return LOST.find(lost => lost === status);
}

export const showTicket = () =>
  refs.ticketUIRef.current?.present(selectLiveJourneyId(store.getState()) ?? undefined);

/** Lets the rider say where they are, beginning with the leg that the last fix points to. */
export function onPressStatusBadge(
  { allLegs, currentLeg }: JourneyHandlerContext,
  setPredictedLeg: (leg: LiveJourneyLeg | undefined) => void,
  listRef: SharedSheetRef,
) {
  setPredictedLeg(
    predictCurrentLegByInaccurateLocation(
      currentLeg.riderLocationHistory.at(-1),
      allLegs,
      currentLeg.staticInfo.legOrder,
    ),
  );
  listRef.current?.present();
}

/**
 * Returns the action that opens the screen where the rider enters the bus's code to activate
 * the ticket. It is for the current bus or the next one; `undefined` when no bus is left.
 */
export function onPressBusOtpScreen({ journeyId, allLegs }: JourneyHandlerContext) {
  const legInfo = allLegs.find(leg => leg.transitMode === 'BUS' && !isFinished(leg));
  if (!legInfo) return undefined;
  const params = { legInfo, journeyId, legOrder: getOrder(legInfo.staticInfo.legOrder) };
  return () => navigate('busOtpFlow', { state: 'Activate', params });
}

function busTrackingParamsOf(journeyId: string, legOrder: number) {
  const info = selectJourneyLegs(store.getState(), journeyId).find(
    ({ order }) => order === legOrder,
  )?.legExtraInfo;
  return info?.tag === 'Bus' ? buildBusTrackingNavParams(info.contents, journeyId, legOrder) : undefined;
}

export function navigateToBusTrackingHelper(leg: LiveJourneyLeg, journeyId: string) {
  const params = busTrackingParamsOf(journeyId, getOrder(leg.staticInfo.legOrder));
  if (params) navigate('busTracking', params);
}

/** Opens walking directions to a leg's end, from the rider's position if it is known. */
export function openDirections({ riderLocationHistory, staticInfo }: LiveJourneyLeg) {
  const [from, to] = [
    riderLocationHistory.at(-1) ?? staticInfo.origin.latLong,
    staticInfo.destination.latLong,
  ];
  const address = `https://www.google.com/maps/dir/?api=1&origin=${from.lat},${from.lon}&destination=${to.lat},${to.lon}`;
  void quietly('No directions:', () => openOutside(address));
}
