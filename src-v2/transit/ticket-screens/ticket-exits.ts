import type { LegInfo } from '@/api/entities/transit/journeys';
import { navigate } from '@/app/routes/navigate';
import type { ScreenTarget } from '@/app/routes/screen-params';
import { findScreen } from '@/app/routes/screen-registry';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { buildBusTrackingNavParams } from '../buses/tracking-params';
import { busExtrasOf } from '../legs/leg-extras';

/** Returns what opens a screen. Undefined in a build without that screen, so that no button is shown. */
export function wayTo(screen: string, screenParams?: object) {
  if (!findScreen(screen)) return undefined;
  return () => {
    refsContext.ticketUIRef.current?.dismiss();
    navigate(...([screen, screenParams] as ScreenTarget));
  };
}

/**
 * Follows the ticket's bus or, where the leg names no route, the journey. Nothing
 * where neither can be followed.
 */
export function trackBusAction(journeyId: string, leg: LegInfo) {
  const bus = busExtrasOf(leg);
  const tracking = bus && buildBusTrackingNavParams(bus, journeyId, leg.order);
  if (tracking) return wayTo('busTracking', tracking);
  const { enableLiveTracking } = selectAppConfig(store.getState()).flowConfig;
  return enableLiveTracking ? wayTo('liveJourneyDetail', { journeyId }) : undefined;
}

/** Activates a bus ticket by the code of the bus. */
export const checkInAction = (journeyId: string, legInfo: LegInfo) =>
  wayTo('busOtpFlow', {
    state: 'Activate',
    params: { legInfo, journeyId, legOrder: legInfo.order },
  });
