import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import type { ScreenProps } from '@/app/routes/screen-params';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { useEstimateMapJourney } from '../map/use-estimate-map-journey';
import { JourneyView } from './JourneyView';
import { useJourneyPlan } from './search/use-journey-plan';
import { JourneySheetContent } from './sheets/JourneySheetContent';
import { useJourneyActions } from './use-journey-actions';

/** Opened again for another trip while it is in front, the screen starts afresh. */
export const JourneyDetail = (params: ScreenProps<'journeyDetails'>) => (
  <MultimodalJourneyDetail key={JSON.stringify(params)} {...params} />
);

/** A journey before it is booked: the rider compares the search's options and reshapes one leg by leg. */
function MultimodalJourneyDetail(params: ScreenProps<'journeyDetails'>) {
  const plan = useJourneyPlan(params);
  const { journeyMapData } = useEstimateMapJourney(plan.journey);
  const { mpDispatch, sheet, sheetRef, loadingDataForLeg, skippedLegOrders } = useJourneyActions(
    params,
    plan,
  );

  useDebounceBackPress(() => {
    mpDispatch({ type: 'GO_BACK' });
    return true;
  });

  return (
    <>
      <JourneyView
        ends={plan.ends}
        options={plan.options}
        journeyId={plan.journeyId}
        journey={plan.journey}
        canSearchAgain={!plan.isOfRideSearch}
        hasFailed={plan.hasFailed}
        journeyMapData={journeyMapData}
        loadingDataForLeg={loadingDataForLeg}
        skippedLegOrders={skippedLegOrders}
        mpDispatch={mpDispatch}
      />
      <PopUpModal sheetRef={sheetRef} isScrollable borderRadius={24}>
        {sheet && (
          <JourneySheetContent
            sheet={sheet}
            plan={plan}
            journeyMapData={journeyMapData}
            vehicleType={params.vehicleType}
            mpDispatch={mpDispatch}
          />
        )}
      </PopUpModal>
    </>
  );
}
