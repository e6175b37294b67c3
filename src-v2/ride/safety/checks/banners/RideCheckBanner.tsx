/*
 * Shows the banner that is due for a ride and follows the rider's answers from one banner to the
 * next. The first banner comes from the store; the follow-ups are kept as a path in local state,
 * so that Undo can step back. Each answer that leads on is stored with the booking and may file a
 * report. A button that leads nowhere ends the path and marks the first banner's check as handled.
 */
import { useRef, useState } from 'react';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { RideChecksType } from '@/app/session/session-enums';
import { selectRideChecksType } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch } from '@/app/store/store';
import { selectRideDetailsWithId } from '@/booking/ride-selectors';
import { kindOf } from '@/booking/rides';
import { blankFlags } from '@/booking/store/booking-record';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import {
  setAcBannerShown,
  setAcConfirmationResponded,
  setAcFirstBannerResponse,
  setExtraFareBannerShown,
  setExtraFareConfirmationResponded,
  setExtraFareFirstBannerResponse,
} from '@/booking/store/ride-driver-flags';
import { useRide } from '@/booking/use-ride';
import { configManager } from '@/config/remote/config-manager';
import { useTranslate } from '@/i18n/translate';
import { coveredBy } from '../../../fares/fare-line';
import { fareOf } from '../../../fares/payment-text';
import { fareLinesOf } from '../../../fares/waiting-terms';
import { checkTexts as texts } from '../check-texts';
import { handleRideChecksBannerPopup } from '../ride-checks';
import { Banner } from './Banner';
import { BannerActionType, type BannerButton, type BannerId, bannerRegistry } from './banner-configs';
import { executeBannerApi } from './banner-reports';
import { bannerIdToRideChecksTypeMap, type FirstBannerId, getRideChecksBannerConfig } from './choose-banner';

/** What follows a rider's word that the driver wants more than the fare. */
const AFTER_DEMAND: readonly BannerId[] = [
  'driverDemandExtraConfirmationBanner',
  'sorryActionBannerExtraFare',
];

const PAID_ON_THE_WAY = ['TOLL_CHARGES', 'PARKING_CHARGE'];

/** Whether the ride's ticket names costs that its rider pays the driver on the way. */
function hasCostsOnTheWay(booking: BookingAPIEntity) {
  // Other bookings never count, whatever their fare lines cover. One uncovered code is enough: a
  // scheduled booking that covers TOLL_CHARGES but not PARKING_CHARGE gives true.
  const hasTicket = booking.isScheduled || ['rental', 'intercity'].includes(kindOf(booking));
  return hasTicket && PAID_ON_THE_WAY.some(code => !coveredBy(fareLinesOf(booking)).includes(code));
}

/** Tells a rider of whom more is asked what they have to pay. */
function useFareNote(bookingId: string) {
  const t = useTranslate();
  const { booking, ride } = useRide(bookingId);
  if (!booking) return undefined;
  const { fare, isFinal } = fareOf(booking, ride);
  // Comes before the look at `isFinal`, because even a final fare can't promise "no more" to a
  // rider who still pays costs on the way.
  if (hasCostsOnTheWay(booking)) return t(texts.FareAndReceipts, [fare]);
  return t(isFinal ? texts.YouPayNoMore : texts.YouPayFareSoFar, [fare]);
}

/**
 * Returns an id, not a config or a fresh object, so `useAppSelector` renders again just when the
 * banner changes. Without checks or a ride there is none.
 */
function selectBannerId(state: AppState, bookingId: string) {
  const { rideChecks: checks, rideId, rideDriverFlags } = selectBookingWithId(state, bookingId);
  const ride = selectRideDetailsWithId(state, rideId);
  if (!checks || !ride) return undefined;
  return getRideChecksBannerConfig({
    checks,
    ride,
    flags: rideDriverFlags?.[ride.id] ?? blankFlags(),
    isOver: ride.status === 'COMPLETED',
    asksEarly: selectRideChecksType(state) === RideChecksType.DriverDemandExtra,
    city: state.session.operatingCity,
    config: configManager.getBannerPopupsConfig(),
  });
}

/** What an answer leaves in the booking, so that no question is asked twice. */
function keepAnswer(bannerId: BannerId, ride: { bookingId: string; rideId: string }, answer: 'Yes' | 'No') {
  // A first question stores both the answer and that it was shown; a confirmation stores just that
  // it was answered, be it yes or no. Banners without a case, such as the one on cleanliness,
  // store nothing here.
  const isDone = { ...ride, payload: true };
  switch (bannerId) {
    case 'driverDemandExtraBanner':
      dispatch(setExtraFareFirstBannerResponse({ ...ride, payload: answer }));
      return dispatch(setExtraFareBannerShown(isDone));
    case 'driverDemandExtraConfirmationBanner':
      return dispatch(setExtraFareConfirmationResponded(isDone));
    case 'acPreferenceBanner':
      dispatch(setAcFirstBannerResponse({ ...ride, payload: answer }));
      return dispatch(setAcBannerShown(isDone));
    case 'acPreferenceConfirmationBanner':
      return dispatch(setAcConfirmationResponded(isDone));
  }
}

/** The ride check that is due, and the banners that its answers lead to. */
export function RideCheckBanner({ bookingId }: { bookingId: string }) {
  const due = useAppSelector(state => selectBannerId(state, bookingId));
  const rideId = useAppSelector(state => selectBookingWithId(state, bookingId).rideId);
  // `first` is pinned with the first answer, because the flags stored by `keepAnswer` can change
  // `due` while the rider is still in the middle of the path. `rest` holds the follow-ups, the
  // latest last.
  const [chain, setChain] = useState<{ first: FirstBannerId; rest: BannerId[] }>();
  const fareNote = useFareNote(bookingId);
  // A ref, as adding to it needn't render anything. The ride's id is part of the key, so another
  // ride can file the same report.
  const filed = useRef(new Set<string>());
  const first = chain?.first ?? due;
  if (!first || !rideId) return null;
  const rest = chain?.rest ?? [];
  // The end of the path is on screen. No to the AC question gives
  // ['acPreferenceConfirmationBanner'], Yes then adds 'sorryActionBanner', and Undo drops that
  // again to show the confirmation. With an empty path `first` shows.
  const bannerId = rest.at(-1) ?? first;
  const config = bannerRegistry[bannerId];

  const onChainBanner = (banners: BannerId[]) => setChain({ first, rest: banners });
  const press = (button: BannerButton) => {
    const { actionType, nextBannerId, apiEndpoint } = button;
    // Steps back on screen only: the stored answers stay and a filed report isn't withdrawn.
    if (actionType === BannerActionType.Undo) return onChainBanner(rest.slice(0, -1));
    if (!nextBannerId) {
      // Uses the type of the first banner, as an apology or a thank-you can end the path of
      // several checks. Clearing the chain then lets `due` choose again.
      handleRideChecksBannerPopup(bookingId, bannerIdToRideChecksTypeMap[first]);
      return setChain(undefined);
    }
    keepAnswer(bannerId, { bookingId, rideId }, button === config.primaryButton ? 'Yes' : 'No');
    // After an undo the rider can answer again, but the same report isn't filed twice.
    if (apiEndpoint && !filed.current.has(apiEndpoint + rideId)) {
      filed.current.add(apiEndpoint + rideId);
      executeBannerApi(apiEndpoint, rideId);
    }
    onChainBanner([...rest, nextBannerId]);
  };
  return (
    <Banner
      key={bannerId}
      bannerId={bannerId}
      config={config}
      note={AFTER_DEMAND.includes(bannerId) ? fareNote : undefined}
      onPress={press}
    />
  );
}
