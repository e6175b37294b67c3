/*
 * Shows a toast when the serviceability answer has put another stop in place of the rider's.
 * movedStops reduces the model to one of three keys or to undefined, and the key picks the text
 * and icon from the notices.
 */
import { useEffect, useRef } from 'react';
import { LineIcon } from '@/design/icons/LineIcon';
import { showToast } from '@/design/toast/show-toast';
import { trackingTexts as texts } from '../../buses/tracking-texts';
import type { BusTrackingModel } from '../model/derive-tracking';
import { shouldClearBusesForUnavailableRoute } from '../model/view-state';

const notices = {
  both: { textKey: texts.StopsAdjustedToNearestAvailableStops, icon: undefined },
  source: { textKey: texts.SourceStopAdjustedToNearestStop, icon: 'pin' },
  destination: { textKey: texts.DestinationStopAdjustedToNearestStop, icon: 'arrow-right' },
} as const;

function movedStops({ trackingMode, viewState, serviceabilityData }: BusTrackingModel) {
  // Stays silent for a booked trip, and where the view state rules out showing buses.
  if (trackingMode === 'PostBooking' || shouldClearBusesForUnavailableRoute(viewState)) return undefined;
  const { sourceStopNameChanged, destStopNameChanged } = serviceabilityData?.effectiveStops ?? {};
  if (sourceStopNameChanged) return destStopNameChanged ? 'both' : 'source';
  return destStopNameChanged ? 'destination' : undefined;
}

/** Tells the rider once that the route doesn't serve a stop they chose, and that the nearest one is used. */
export function useEffectiveStopsNotice(model: BusTrackingModel) {
  const moved = movedStops(model);
  // Lasts as long as the screen is mounted. If the source moves first and the destination later,
  // the second change brings no further toast.
  const hasTold = useRef(false);
  useEffect(() => {
    if (!moved || hasTold.current) return;
    hasTold.current = true;
    const { textKey, icon } = notices[moved];
    showToast(textKey, {
      tone: 'info',
      durationMs: 4000,
      logo: icon && <LineIcon name={icon} size={18} color="#FFFFFF" />,
    });
  }, [moved]);
}
