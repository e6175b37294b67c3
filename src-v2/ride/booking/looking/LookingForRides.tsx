import { useEffect, useState } from 'react';
import { Dimensions } from 'react-native';
import { EventType, events } from '@/app/analytics/telemetry/boot/boot-events';
import { useIsNews } from '@/app/http/heard';
import { selectAwaitedBookingId, selectSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { AnswerButton } from '@/design/button/AnswerButton';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { CityAdImage } from '@/offers/ads/city/CityAdImage';
import { selectHasAcceptedDriver } from '../../lifecycle/driver-search/call-off';
import { selectLookingForRides } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { selectIsUnheard } from '../../lifecycle/driver-search/phase';
import { selectDoFaresFitTrip } from '../../lifecycle/resume-search';
import { isFixedFare, TripCategory } from '../../search/pricing/pricing-item';
import {
  selectIsBeingBooked,
  selectIsEditClicked,
  selectIsSearchBoosted,
  selectSelectedPricingItems,
} from '../../search/record/search-selectors';
import { FarPickupOfSearch } from '../../shared/FarPickup';
import { BoostButton } from '../boost/BoostButton';
import { BoostCard } from '../boost/BoostCard';
import { BoostInfoCard } from '../boost/BoostInfoCard';
import { useBoostOpened } from '../boost/use-boost-opened';
import { cancelSearch } from '../cancel/cancel-search';
import { StopSearchQuestion } from '../cancel/StopSearchQuestion';
import { WalkOrNotificationNudge } from '../walk/WalkOrNotificationNudge';
import { BoostedFlashIcon } from './BoostedFlashIcon';
import { FareRow } from './FareRow';
import { SearchProgressBar } from './ProgressBar';
import { SearchHeader } from './SearchHeader';
import { UnheardSearch } from './UnheardSearch';
import { useSearchMap } from './use-search-map';
import { useRideSearchTextFlipper } from './use-search-text';
import { useTryBoostedPrompt } from './use-try-boosted-prompt';
import { WaitingSheet } from './WaitingSheet';

/** On a shorter screen the card of a boosted search would cover the map. It shows in the pulled-up sheet. */
const SHORT_SCREEN = 740;

/** Only drivers who make offers for a ride one way can be asked again. */
function selectShowBoostInfo(state: AppState) {
  if (selectHasAcceptedDriver(state) || !selectDoFaresFitTrip(state)) return false;
  const [first] = selectSelectedPricingItems(state);
  return first?.tripCategory === TripCategory.OneWay && !isFixedFare(first);
}

/** Zooms the map with each text of the search. On its own, so that a new zoom doesn't render the sheet. */
function SearchMap({ sheetHeight }: { sheetHeight: number }) {
  useSearchMap(sheetHeight, useRideSearchTextFlipper().currentZoom);
  return null;
}

/** Sends the boost. While its card is out of sight, a press shows what would be sent. */
function FirstBoostButton() {
  const { isOpen, open } = useTryBoostedPrompt();
  useBoostOpened(isOpen);
  return <BoostButton onShow={isOpen ? undefined : open} />;
}

function CancelRideButton({ isAlone }: { isAlone: boolean }) {
  const isAsking = useAppSelector(selectIsBeingBooked);
  const isCancelling = useAppSelector(state => !!selectLookingForRides(state).isCancelling);
  const { stopSearchModalRef } = useRefsContext();
  // Nobody gives up what they have paid by one press.
  const hasPaidDeposit = useAppSelector(
    state =>
      selectBookingDetailsWithId(state, selectAwaitedBookingId(state))?.depositInfo?.status === 'COVERED',
  );
  return (
    <AnswerButton
      type={isAlone ? 'secondary' : 'clear'}
      size={isAlone ? 'lg' : 'md'}
      textKey="CancelRide"
      testID="cancel-search"
      isLoading={isCancelling}
      disabled={isAsking}
      onPress={() => (hasPaidDeposit ? stopSearchModalRef.current?.present() : void cancelSearch())}
    />
  );
}

function useLookingForRides() {
  const canBoost = useAppSelector(selectShowBoostInfo);
  const isBoosted = useAppSelector(state => !!selectIsSearchBoosted(state));
  const isEditClicked = useAppSelector(state => !!selectIsEditClicked(state));
  const searchId = useAppSelector(selectSearchId);
  // Silence says nothing about drivers: what a busy hour asks for isn't offered then.
  const isUnheard = useAppSelector(selectIsUnheard);
  const isHeard = useIsNews(`search ${searchId}`) && !isUnheard;
  const showBoostInfo = canBoost && isHeard;
  const isFirstBoost = showBoostInfo && !isBoosted;
  const isEditing = showBoostInfo && isBoosted && isEditClicked;
  return { showBoostInfo, isBoosted, isFirstBoost, isEditing, isHeard };
}

/** The stage of the home sheet in which the rider waits for a driver. */
export function LookingForRides() {
  const [sheetHeight, setSheetHeight] = useState(0);
  const { showBoostInfo, isBoosted, isFirstBoost, isEditing, isHeard } = useLookingForRides();
  useEffect(() => events.markFirstScreenRender(EventType.ON_CREATE_TO_LOOKING_FOR_RIDES), []);
  // Read once: a keyboard shortens the window, and moving the card would close its field.
  const [isShort] = useState(() => Dimensions.get('window').height < SHORT_SCREEN);

  const boostedCard = showBoostInfo && isBoosted && (isEditing ? <BoostCard /> : <BoostInfoCard />);
  const footer = (
    <>
      {isFirstBoost && <FirstBoostButton />}
      {isEditing && <BoostButton />}
      <CancelRideButton isAlone={!isFirstBoost && !isEditing} />
    </>
  );
  return (
    <>
      <WaitingSheet
        testID="looking-for-rides"
        more={isFirstBoost ? <BoostCard isBelow /> : isShort && boostedCard}
        footer={footer}
        onLowest={setSheetHeight}
      >
        {isHeard ? (
          <>
            {isBoosted && !isEditing && !isShort && <BoostedFlashIcon />}
            <SearchHeader />
            <SearchProgressBar boosted={isBoosted} />
          </>
        ) : (
          <UnheardSearch />
        )}
        <FarPickupOfSearch />
        <WalkOrNotificationNudge showNotificationNudge={!isEditing} />
        <FareRow />
        {!isShort && boostedCard}
        <CityAdImage
          viewUnitId={AD_VIEW_UNIT_IDS.LOOKING_FOR_RIDES_BANNER}
          imageSource="rideConfirmed"
          testID="looking_for_rides_ad_banner"
        />
      </WaitingSheet>
      <SearchMap sheetHeight={sheetHeight} />
      <StopSearchQuestion />
    </>
  );
}
