/*
 * Connects the detail screen to the followed journey. Opening it reports the journey as opened,
 * and the content is mounted only once the session names that same journey as the live one. The
 * view data then comes from running the journey rules on the context that `useJourneySheets`
 * returns, and the list of stops is laid over the hidden detail view while a leg is tracked. When
 * the journey stops being live, a short timer leads back to the overview.
 */
import { useEffect, useState } from 'react';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { findLeg, isFinished, type LiveJourneyLeg } from '../../journey/live-leg';
import type { LegOrder } from '../../legs/leg-order';
import {
  navigateToBusTrackingHelper,
  navigateToOverviewScreen,
  showSafetyFeatures,
} from '../../live/engine/handlers/screen-handlers';
import { journeyRules } from '../../live/engine/rules/journey-rules';
import { applyRules } from '../../live/engine/rules/match-rule';
import { journeyOpened } from '../../live/followed-journey';
import { JourneyLoading } from '../overview/JourneyLoading';
import { useJourneySheets } from '../sheets/use-journey-sheets';
import { DetailedTransitTrackingUI } from './DetailedTransitTrackingUI';
import { LiveJourneyDetailUI } from './LiveJourneyDetailUI';

/**
 * Also the time a journey has to become the live one after opening, before the screen gives up on
 * it.
 */
const LEFT_OVER_MS = 500;

function useLiveJourneyDetailViewData(journeyId: string) {
  const { liveJourneyListDetailBottomSheetRef: listRef } = useRefsContext();
  // Keeps the leg's order and not the leg itself, so that each render looks up the leg afresh and
  // the list of stops shows its latest state.
  const [trackedOrder, setTrackedOrder] = useState<LegOrder>();
  // A bus that the rider still waits for has a tracking screen of its own. Any other leg, also a
  // bus already boarded, opens the list of stops here.
  const showDetailedTransitTrackingForLeg = (leg: LiveJourneyLeg) =>
    leg.transitMode === 'BUS' && leg.userState === 'WAITING'
      ? navigateToBusTrackingHelper(leg, journeyId)
      : setTrackedOrder(leg.staticInfo.legOrder);
  const journey = useJourneySheets(journeyId, listRef, { showDetailedTransitTrackingForLeg });
  // Must stay below the hooks, which have to run in the same order whether or not the journey is
  // there yet.
  if (!journey) return undefined;
  const trackedLeg = findLeg(journey.context.allLegs, trackedOrder);
  return {
    ...journey,
    viewData: applyRules(journeyRules.LiveJourneyDetail, journey.context),
    // The list of stops closes when the vehicle has reached the rider's stop.
    trackedLeg: trackedLeg?.userState === 'EXITSTATION' || isFinished(trackedLeg) ? undefined : trackedLeg,
    // Clearing the order makes the leg lookup come up empty, which also uncovers the detail view.
    onHideDetails: () => setTrackedOrder(undefined),
    onViewJourneyPlan: () => listRef.current?.present(),
  };
}

/**
 * Mounted only while its journey is live, so the sheets and the tracked order start anew when it
 * becomes live again.
 */
function LiveJourneyDetailFlowInternalComponent({ journeyId }: { journeyId: string }) {
  const screen = useLiveJourneyDetailViewData(journeyId);
  if (!screen) return <JourneyLoading journeyId={journeyId} />;
  const { context, trackedLeg } = screen;
  return (
    <>
      <LiveJourneyDetailUI
        viewData={screen.viewData}
        context={context}
        isCovered={!!trackedLeg}
        onPressExit={navigateToOverviewScreen}
        onPressStatusBadge={screen.onPressStatusBadge}
        onPressSafety={() => showSafetyFeatures(context)}
        onViewJourneyPlan={screen.onViewJourneyPlan}
      />
      {trackedLeg && (
        <DetailedTransitTrackingUI
          leg={trackedLeg}
          legs={context.allLegs}
          onHideDetails={screen.onHideDetails}
        />
      )}
      {screen.sheets}
    </>
  );
}

/** Shows a journey's current leg, and makes the journey the followed one. Closes when that ends. */
export function LiveJourneyDetailFlow({ journeyId }: ScreenProps<'liveJourneyDetail'>) {
  const isLive = useAppSelector(selectLiveJourneyId) === journeyId;
  // The hook stands first on purpose: behind `!isLive &&` it would be skipped in some renders,
  // which React doesn't allow. A screen that is not in front never leads away.
  const isLeftOver = useIsInFront() && !isLive;
  useEffect(() => journeyOpened(journeyId), [journeyId]);
  // The first render may come before the session knows the journey. The timer then starts, and is
  // cleared if the journey becomes live within 500 ms.
  useEffect(() => {
    // A completion leads elsewhere by itself, and takes this screen away before the timer is up.
    const timer = isLeftOver ? setTimeout(navigateToOverviewScreen, LEFT_OVER_MS) : undefined;
    // Runs when `isLeftOver` changes and on unmount, so no late timer navigates from another
    // screen. Clearing undefined does nothing.
    return () => clearTimeout(timer);
  }, [isLeftOver]);
  return isLive ? <LiveJourneyDetailFlowInternalComponent journeyId={journeyId} /> : null;
}
