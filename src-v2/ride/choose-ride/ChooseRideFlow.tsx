/*
 * Runs the stage from a search to a booking. Hooks keep the search going and turn it into options,
 * `stateNow` reduces the flags to one state, and `ChooseRideDesign` draws the result. Presses come
 * back through `onAction`, which changes the store or opens a popup, and store changes reach the
 * design again as new props. Booking goes through `useConfirmChoice`, which may first ask the
 * rider something; the popups at the end answer it with `agree` or `refuse`.
 */
import { useCallback, useEffect, useState } from 'react';
import { markSearchOutcome, SearchOutcome } from '@/app/analytics/telemetry/search/search-journey';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { selectSearchId } from '@/app/rider/user-selectors';
import { selectPickupTime, selectRentalPackage } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { useMinute } from '@/app/time/use-each-second';
import { selectNewFeatureFlags } from '@/config/selectors';
import { offerChoiceFor } from '@/offers/fares/offer-fares';
import { OptionRateCard } from '../fares/OptionRateCard';
import type { ChooseRideAction } from '../search/cards/choose-ride-action';
import { FaresDrawn } from '../search/flow/FaresDrawn';
import { selectCardEstimate, useChoiceFollowsList } from '../search/flow/use-card-choice';
import { useIsHopeless } from '../search/flow/use-is-hopeless';
import { useJourneysFound } from '../search/flow/use-journeys-found';
import { useRideOptions } from '../search/flow/use-ride-options';
import { useSearchExpiry } from '../search/flow/use-search-expiry';
import { useSearchResults } from '../search/flow/use-search-results';
import { useShownSearch } from '../search/flow/use-shown-search';
import { onClickSource } from '../search/map/change-place';
import { useScenePainter } from '../search/map/use-scene-painter';
import { closePreferences, selectArePreferencesOpen } from '../search/preferences/preferences-sheet-slice';
import { selectIsSingleEstimate } from '../search/record/search-selectors';
import { scheduleFor } from '../search/time/schedule-for';
import { shouldShowVelkaTransit } from '../search/transit-among-rides';
import { ChooseRideDesign } from './choose-ride-designs';
import { AmbulanceConfirmationModal } from './confirm/AmbulanceConfirmationModal';
import { PetRideConfirmationModal } from './confirm/PetRideConfirmationModal';
import { TeshvaliOmrunPopup } from './confirm/TeshvaliOmrunPopup';
import { useConfirmChoice } from './confirm/use-confirm-choice';
import { chooseOffer, removeOffer } from './coupons/coupon-actions';
import type { ChooseRideState, TransitAmongRides } from './sheet/view-props';
import { useRideSearch } from './use-ride-search';

/**
 * The parent supplies the parts that draw journeys. They are passed on only when transit is
 * offered among the rides.
 */
type ChooseRideFlowProps = Pick<TransitAmongRides, 'Journeys' | 'JourneyFooter'>;

/** The stage of the home sheet in which the rider chooses a ride and books it. */
export function ChooseRideFlow(journeyParts: ChooseRideFlowProps) {
  const searchId = useAppSelector(state => selectSearchId(state));
  const isSingleEstimate = useAppSelector(selectIsSingleEstimate);
  const hasFailed = useAppSelector(({ session }) => session.searchFailed);
  const isTooLate = useAppSelector(({ session }) => session.systemError);
  const pickupTime = useAppSelector(selectPickupTime);
  const now = useMinute();
  const { showPublicTransportAboveEstimates } = useAppSelector(selectNewFeatureFlags);
  const offersTransit = useAppSelector(shouldShowVelkaTransit);
  const arePreferencesOpen = useAppSelector(selectArePreferencesOpen);
  const [showRateCardModal, setShowRateCardModal] = useState(false);
  const [isLearningMore, setIsLearningMore] = useState(false);
  const { isConnected, isInternetReachable } = useNetworkInfo();
  // Only an explicit false counts as offline, so a connection whose state isn't known yet is
  // treated as online.
  const isOnline = isConnected !== false && isInternetReachable !== false;

  const startRideSearch = useRideSearch();
  useSearchExpiry(startRideSearch);
  useSearchResults();
  useScenePainter();
  const { search, isRefreshing } = useShownSearch();
  const { options, chosen, chosenName, ridesAbove } = useRideOptions(search);
  useChoiceFollowsList(options, chosen);
  const hasOptions = options.length > 0;
  const isHopeless = useIsHopeless(searchId, hasOptions);
  useJourneysFound(!!search.journeys?.length);

  // The order of the checks decides. A refresh hides everything else, and a search that is too
  // late wins even over options already in the list. A failure with options gives "stale", which
  // can still be booked. A failure without options, while a search exists and isn't hopeless,
  // falls through to "loading".
  const stateNow = (): ChooseRideState => {
    if (isRefreshing) return 'refreshing';
    if (hasFailed && isTooLate) return 'tooLate';
    if (hasOptions) return hasFailed ? 'stale' : 'options';
    // While there is a search, failed results are asked for again, so the list goes on loading for a while.
    if (hasFailed && (!searchId || isHopeless)) return isOnline ? 'failed' : 'offline';
    return isHopeless ? 'none' : 'loading';
  };

  const state = stateNow();
  // Undefined while no card is selected; then nothing can be confirmed and the rate card stays
  // closed.
  const shown = options.find(({ card }) => card.isSelected);
  // Of several ambulances the rider has to pick one.
  const isPicked = !shown?.card.choices || shown.card.choices.pickedId !== undefined;
  // A selected ambulance card whose `pickedId` is undefined isn't ready, even with the state at
  // "options". While refreshing or loading, a selected card isn't ready either.
  const { control, notice, asked, agree, refuse } = useConfirmChoice({
    chosen,
    isReady: !!shown && isPicked && (state === 'options' || state === 'stale'),
    hasTwoWays: !!shown?.hasTwoWays,
  });

  // A new callback would draw all cards again, so this one uses no values of the component.
  const onAction = useCallback((action: ChooseRideAction) => {
    switch (action.type) {
      case 'OPTIONS_CHOSEN':
        return selectCardEstimate(action.ids);
      case 'RATE_CARD_CLICKED':
        // React keeps state setters the same between renders, so they fit the empty dependency
        // list.
        return setShowRateCardModal(true);
      case 'LEARN_MORE_CLICKED':
        return setIsLearningMore(true);
      case 'OFFER_APPLIED':
        return chooseOffer(action.offerId);
      case 'OFFER_REMOVED':
        return removeOffer();
      case 'RETRY_CLICKED':
        // Only raises a flag in the session. Calling `startRideSearch` here would tie the callback
        // to a value of the component.
        return dispatch(sessionActions.setRetrySearch(true));
      case 'CHANGE_PICKUP_CLICKED':
        return onClickSource();
    }
  }, []);

  // Whether the preferences are open is kept in the store and would outlast this stage, so they
  // are closed on leaving it. `void` keeps the cleanup from returning the result of the dispatch.
  useEffect(() => () => void dispatch(closePreferences()), []);
  // Depends on the state alone, so the outcome is marked on entering "none" and not on each render
  // while it lasts.
  useEffect(() => {
    if (state === 'none') markSearchOutcome(SearchOutcome.NoEstimates);
  }, [state]);

  const stopExplaining = () => setIsLearningMore(false);
  // Taken from the first option for women drivers, whether or not it is the selected one, and
  // empty if the list has none.
  const womenDriverFare = options.find(({ card }) => card.isWomenDriverTier)?.card.fare ?? '';
  const rental = useAppSelector(selectRentalPackage);
  // A rental package comes before the route of the search. With neither, `distance` is undefined
  // and the design gets no trip at all.
  const { distance, duration } = rental ?? search.searchRequest?.routeInfo ?? {};
  // The key gives `FaresDrawn` a new instance for each search, so nothing it holds carries over.
  // `TeshvaliOmrunPopup` appears twice for different purposes: opened from "learn more", both of
  // its answers just close it, while opened by `asked` they settle the booking that is waiting.
  return (
    <>
      {searchId && hasOptions && (
        <FaresDrawn key={searchId} searchId={searchId} estimateCount={options.length} />
      )}
      <ChooseRideDesign
        state={state}
        isSingleEstimate={isSingleEstimate}
        options={options}
        chosen={chosen}
        chosenName={chosenName}
        ridesAbove={ridesAbove}
        schedule={scheduleFor(pickupTime, now)}
        trip={distance === undefined ? undefined : { distance, duration }}
        transit={
          offersTransit
            ? {
                ...journeyParts,
                isOnTop: showPublicTransportAboveEstimates,
                isChosen: !!search.selectedJourney,
              }
            : undefined
        }
        selectedOfferId={offerChoiceFor(chosen[0], search)}
        confirm={control}
        arePreferencesOpen={arePreferencesOpen}
        onAction={onAction}
      />
      {showRateCardModal && shown && (
        <OptionRateCard item={shown.item} onClose={() => setShowRateCardModal(false)} />
      )}
      {isLearningMore && (
        <TeshvaliOmrunPopup
          fareRangeText={womenDriverFare}
          onContinue={stopExplaining}
          onClose={stopExplaining}
        />
      )}
      {asked === 'womenDrivers' && (
        <TeshvaliOmrunPopup fareRangeText={womenDriverFare} onContinue={agree} onClose={refuse} />
      )}
      {notice}
      <PetRideConfirmationModal visible={asked === 'pet'} onClose={refuse} onConfirm={agree} />
      <AmbulanceConfirmationModal visible={asked === 'ambulance'} onClose={refuse} onConfirm={agree} />
    </>
  );
}
