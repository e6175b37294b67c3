/*
 * Builds the context that the journey's handlers work with, and the sheets that they open through
 * it. Handlers reach the sheets in two ways: by refs, for sheets that stay mounted, and by state
 * setters, for the pickup question and the predicted leg. The caller must render the returned
 * sheets, since the refs are empty until then and presenting does nothing.
 */
import { useRef, useState } from 'react';
import type { SharedSheetRef, SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { currentLegOf, findLeg, type LiveJourneyLeg } from '../../journey/live-leg';
import type { LegOrder } from '../../legs/leg-order';
import type { FarPickup, JourneyHandlerContext } from '../../live/engine/handlers/handler-context';
import { legToBoard } from '../../live/engine/handlers/leg-handlers';
import { switchBetweenAutoAndWalk } from '../../live/engine/handlers/ride-handlers';
import { onPressStatusBadge } from '../../live/engine/handlers/screen-handlers';
import { buildTransitCheckInProps } from '../../live/engine/props/overview-props';
import { buildDetailedTimetableProps } from '../../live/engine/props/station-props';
import { useJourney } from '../../live/engine/use-journey';
import { liveTexts } from '../../live/live-texts';
import { screenTexts } from '../../live/screen-texts';
import { MemoizedNewTimeTableUI } from '../../timetable/TimetableSheet';
import { roadAhead } from '../map/detail-route';
import { JourneyListBottomSheet } from './JourneyListBottomSheet';
import { MultimodalConfirmationModal } from './MultimodalConfirmationModal';
import { PickupQuestion } from './PickupQuestion';
import { TransitCheckIn } from './TransitCheckIn';

/**
 * What overview and detail share: the handlers' context, and the sheets that the handlers open.
 * Nothing until the journey has loaded.
 */
export function useJourneySheets(
  journeyId: string,
  listRef: SharedSheetRef,
  lent: Partial<JourneyHandlerContext>,
) {
  const { data: allLegs, actions, positionOverride } = useJourney(journeyId);
  const timeTableRef = useRef<SheetHandle>(null);
  const switchToAutoConfirmationModalRef = useRef<SheetHandle>(null);
  // Kept as an order, so that the timetable follows the leg's newest data on each render.
  const [timetableOrder, setTimetableOrder] = useState<LegOrder>();
  const [farPickup, setFarPickup] = useState<FarPickup>();
  const [predictedLeg, setPredictedLeg] = useState<LiveJourneyLeg>();
  const currentLeg = currentLegOf(allLegs);
  // Must stay below all the hooks above: returning before one of them would change their number
  // between renders, which React doesn't allow.
  if (!currentLeg) return undefined;

  // Built anew on each render from the current legs. What the caller lends is spread last, so it
  // replaces an entry of the same name, even with undefined.
  const context: JourneyHandlerContext = {
    journeyId,
    actions,
    allLegs,
    currentLeg,
    positionOverride,
    rideDistance: roadAhead(currentLeg),
    switchToAutoConfirmationModalRef,
    askForPickup: setFarPickup,
    showTimeTableForLeg(leg) {
      setTimetableOrder(leg.staticInfo.legOrder);
      timeTableRef.current?.present();
    },
    ...lent,
  };
  // Without a leg to board there is no check-in sheet. The sheet is keyed by the leg's order, so
  // another leg gets a fresh one.
  const toBoard = legToBoard(context);
  // The timetable is mounted before anyone asks for it, so the current leg fills it until a leg is
  // chosen.
  const timeTableProps = buildDetailedTimetableProps(findLeg(allLegs, timetableOrder) ?? currentLeg);
  const sheets = (
    <>
      <MemoizedNewTimeTableUI sheetRef={timeTableRef} {...timeTableProps} />
      {toBoard && (
        <TransitCheckIn key={toBoard.staticInfo.legOrder} {...buildTransitCheckInProps(toBoard, context)} />
      )}
      <MultimodalConfirmationModal
        sheetRef={switchToAutoConfirmationModalRef}
        headingTextKey={screenTexts.ShortWalkTakeRide}
        descriptionTextKey={screenTexts.ShortWalkIsQuicker}
        primaryButtonTextKey={liveTexts.SwitchMode}
        secondaryButtonTextKey={screenTexts.KeepWalking}
        onConfirm={() => switchBetweenAutoAndWalk(context, currentLeg)}
      />
      {farPickup && <PickupQuestion pickup={farPickup} onClose={() => setFarPickup(undefined)} />}
      <JourneyListBottomSheet sheetRef={listRef} context={context} predictedLeg={predictedLeg} />
    </>
  );
  // The setter and the list's ref are bound here; a leg that the handler stores reaches the list
  // as predictedLeg on the next render.
  return { context, sheets, onPressStatusBadge: () => onPressStatusBadge(context, setPredictedLeg, listRef) };
}
