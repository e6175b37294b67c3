/*
 * Decides how a chosen trip is opened and runs the planning screen for journeys. A ride that is
 * sold as one ticket goes to the single-mode flow; everything else becomes a journey whose plan,
 * changes, fares and payment are held by separate hooks. The plan feeds the other hooks, and
 * payment and fare loading in turn restrict what the rider may change. Actions from the view and
 * its sheet pass through one dispatcher, which holds back changes during a payment.
 */
import { useState } from 'react';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import type { ScreenProps } from '@/app/routes/screen-params';
import { store } from '@/app/store/store';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { JourneyPaymentUI } from '../booking/journey/JourneyPaymentUI';
import { withPassengerFares } from '../booking/journey/passenger-fares';
import { useJourneyPayment } from '../booking/journey/use-journey-payment';
import type { JourneyAction } from '../journey/changes/journey-action';
import { modeOfVehicle } from '../modes/modes';
import { HiddenModesNotice } from '../preferences/HiddenModesNotice';
import { resolveTransitBookingFlow } from './direct/booking-flow';
import { SingleModeFlow } from './direct/SingleModeFlow';
import { JourneyView } from './JourneyView';
import { useEstimateMapJourney } from './map/use-estimate-map-journey';
import { useAwaitedFares } from './search/use-awaited-fares';
import { useJourneyPlan } from './search/use-journey-plan';
import { JourneySheetContent } from './sheets/JourneySheetContent';
import { usePlanningActions } from './use-planning-actions';
import { FaresMissing } from './view/FaresMissing';

/** Whether the ride is sold as one ticket in the city where the rider is now. */
function isSoldAlone(vehicleType: string | undefined) {
  // Reads the store once without subscribing, so a later change of the configuration doesn't
  // render the screen again.
  const state = store.getState();
  const { metroBookingEnable } = selectAppConfig(state).flowConfig;
  // Where no metro tickets are sold, the ride is still a journey that can be followed.
  if (vehicleType === 'METRO' && !metroBookingEnable) return false;
  // Any other flow counts as a journey, also when `vehicleType` is undefined and the resolver has
  // no ticket flow for it.
  return resolveTransitBookingFlow(selectNewFeatureFlags(state), vehicleType) === 'frfs';
}

/** Opened again for another trip while it is in front, the screen starts afresh. */
export const JourneyDetail = (params: ScreenProps<'journeyDetails'>) => (
  <OpenedJourney key={JSON.stringify(params)} {...params} />
);

/**
 * Chooses between the two flows when the screen opens. The key set by `JourneyDetail` mounts this
 * component anew for other parameters, and only then is the choice made again.
 */
function OpenedJourney(params: ScreenProps<'journeyDetails'>) {
  const { originStop, destinationStop } = params;
  // A vehicle type that `modeOfVehicle` doesn't find gives undefined, and the trip is then handled
  // as a journey.
  const vehicleType = modeOfVehicle(params.vehicleType)?.vehicleType;
  // A purchase keeps its page when the rider comes into another city.
  const [isAlone] = useState(() => isSoldAlone(vehicleType));
  // The single-mode flow needs both stops and a known vehicle type. If one is missing, even a ride
  // sold alone opens as a journey.
  if (isAlone && originStop && destinationStop && vehicleType)
    return (
      <SingleModeFlow
        {...params}
        originStop={originStop}
        destinationStop={destinationStop}
        vehicleType={vehicleType}
      />
    );
  return <MultimodalJourneyDetail {...params} />;
}

/** A journey before it is booked: the rider compares the search's options and reshapes one leg by leg. */
function MultimodalJourneyDetail(params: ScreenProps<'journeyDetails'>) {
  // The one source of the journey for this screen: the map, planning actions, payment and awaited
  // fares below all work from this plan.
  const plan = useJourneyPlan(params);
  const { journeyMapData } = useEstimateMapJourney(plan.journey);
  const {
    mpDispatch: act,
    sheet,
    sheetRef,
    loadingDataForLeg,
    skippedLegOrders,
  } = usePlanningActions(params, plan);

  // Payment gets the skipped legs from the planning actions, so it has to come after them. A
  // journey it refreshes is stored back into the plan, so that the view and the other hooks see
  // the same one.
  const payment = useJourneyPayment({
    journey: plan.journey,
    skippedLegOrders,
    onRefreshed: plan.storeJourney,
    planAnew: plan.searchAgain,
    insteadOf: params.insteadOf,
  });
  // Compared with undefined because a leg number may be 0, which a plain truth test would take for
  // no change.
  const isChanging = loadingDataForLeg !== undefined;
  // The second argument is true while a leg is being changed or the payment is being confirmed,
  // which is why this hook comes after `payment`.
  const { isAwaitingFares, isHoldingUpTickets, ticketsWithoutFare, error, askAgain } = useAwaitedFares(
    plan,
    isChanging || payment.isConfirmingJourney,
  );
  // During a payment the journey can't be changed, but the rider can still go back.
  const mpDispatch = (action: JourneyAction) => {
    // The prefix test lets through 'GO_BACK' and any longer type that begins with it. Other
    // actions are dropped without notice while the payment is being confirmed, not kept for later.
    if (!payment.isConfirmingJourney || action.type.startsWith('GO_BACK')) act(action);
  };

  useDebounceBackPress(() => {
    // The back button takes the same path as a back action in the view, so it works during a
    // payment too.
    mpDispatch({ type: 'GO_BACK' });
    // In React Native, true from a back handler means that the press was dealt with, so the
    // default step back doesn't happen as well.
    return true;
  });

  // The view gets the journey with the passengers' fares worked in, while the payment area gets
  // the plan's own journey together with `payment`. Neither has one until the plan does. For a
  // trip that came from a ride search, searching again, the notice about hidden modes and further
  // options are all left out. The payment area counts as changing both while a leg loads and while
  // tickets are held up for their fares.
  return (
    <>
      <JourneyView
        ends={plan.ends}
        options={plan.options}
        journeyId={plan.journeyId}
        journey={
          plan.journey && withPassengerFares(plan.journey, payment.legCategorySelections, payment.legsOnPass)
        }
        canSearchAgain={!plan.isOfRideSearch}
        hasFailed={plan.hasFailed}
        error={plan.error}
        journeyMapData={journeyMapData}
        loadingDataForLeg={loadingDataForLeg}
        isAwaitingFares={isAwaitingFares}
        skippedLegOrders={skippedLegOrders}
        mpDispatch={mpDispatch}
        notice={
          !plan.isOfRideSearch &&
          plan.options && <HiddenModesNotice journeys={plan.options} onShowAll={plan.searchAgain} />
        }
        hasTicketsToBuy={payment.hasBookableLeg}
        paymentArea={
          plan.journey && (
            <JourneyPaymentUI
              journey={plan.journey}
              payment={payment}
              isChanging={isChanging || isHoldingUpTickets}
              faresMissing={
                askAgain && (
                  <FaresMissing
                    legs={ticketsWithoutFare}
                    error={error}
                    areOthersSold={payment.hasBookableLeg}
                    onRetry={askAgain}
                  />
                )
              }
              onMoreOptions={plan.isOfRideSearch ? undefined : () => act({ type: 'MORE_OPTIONS' })}
            />
          )
        }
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
