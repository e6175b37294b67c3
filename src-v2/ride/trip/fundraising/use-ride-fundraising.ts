/*
 * Joins three sources of what the rider gives: the store's amount for this ride, the fare breakup
 * of the booking, and a change under way in local state. A change goes through submitContribution,
 * which lets one run at a time, to send, which calls the campaign, stores an accepted amount and
 * words the toast. When the answer is lost, the store's amount is withdrawn after the booking has
 * been asked, so that the booking decides. An amount of 0 means removal throughout.
 */
import { useRef, useState } from 'react';
import { latestRun } from '@/app/async/latest-only';
import { quietly } from '@/app/async/quietly';
import { untilThrough } from '@/app/http/connection/line';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { selectContributionWithId } from '@/booking/ride-selectors';
import { rideActions } from '@/booking/ride-slice';
import { useRide } from '@/booking/use-ride';
import { selectAppConfig } from '@/config/selectors';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import type { ContributionResult } from '@/offers/fundraising/campaign/campaign';
import { useFundraisingCampaign } from '@/offers/fundraising/campaign/use-fundraising-campaign';
import { fundraisingTexts as texts } from '@/offers/fundraising/fundraising-texts';
import { truncateDriverName } from '../../driver/profile/driver-facts';
import { amountOf } from '../../fares/bill/compute-fare-breakdown';

const takesContributions = (status: string | undefined) => status === 'NEW' || status === 'INPROGRESS';

/**
 * Shared by all uses of the hook, so a change begun in one of them also outdates a change begun in
 * another.
 */
const beginChange = latestRun();

/** After an answer that got lost, the booking alone knows what is given, unless that is changed once more. */
async function leaveToBooking(bookingId: string, rideId: string, isLatest: () => boolean) {
  const { getBookingDetails } = bookingApi.endpoints;
  // `unwrap` turns a failed answer into a rejection, so a failure is not mistaken for a booking.
  await untilThrough(() => dispatch(getBookingDetails.initiate(bookingId)).unwrap());
  // Undefined, unlike 0, lets the amount fall back to the booking's.
  if (isLatest()) dispatch(rideActions.setContribution({ id: rideId, payload: undefined }));
}

/** What a rider may give to the health insurance of the ride's driver, and what comes of it. */
export function useRideFundraising(bookingId: string) {
  const t = useTranslate();
  const { booking, ride } = useRide(bookingId);
  const isEnabled = useAppSelector(state => selectAppConfig(state).flowConfig.enableSuveloFundraising);
  const isInRupees = booking?.estimatedFareWithCurrency.currency === 'INR';
  // Undefined when the feature is off, the fare is not in INR or the ride is at another status.
  // Then nothing can be submitted.
  const rideId = isEnabled && isInRupees && takesContributions(ride?.status) ? ride?.id : undefined;

  // A stored 0 counts as an answer: after a removal `??` keeps it, although the booking may still
  // say 10, and `|| null` makes it null. With nothing stored, the booking's 10 is shown.
  const given = useAppSelector(state => selectContributionWithId(state, rideId));
  // Another device of the rider may have contributed.
  const contributedAmount = (given ?? amountOf(booking?.fareBreakup, 'BUYER_ADDITIONAL_AMOUNT')) || null;
  const campaign = useFundraisingCampaign({ rideId, contributedRupees: contributedAmount ?? 0 });

  const [pendingAmount, setPendingAmount] = useState<number | null>(null);
  const [celebrationAmount, setCelebrationAmount] = useState<number | null>(null);
  const [toast, setToast] = useState<{ message: string; isError: boolean } | null>(null);
  // A ref rather than state, so that a second press sees the running promise even before the next
  // render.
  const submission = useRef<Promise<void>>(undefined);
  const contribute = useRef<SheetHandle>(null);
  const customTip = useRef<SheetHandle>(null);
  const edit = useRef<SheetHandle>(null);

  const beneficiaryName = truncateDriverName(ride?.driverName);
  const rupees = (amount: number) => formatCurrencyWithSymbol(amount, 'INR');

  function messageFor(amount: number, result: ContributionResult) {
    if (result.ok)
      return amount > 0
        ? t(texts.ContributionAdded, [rupees(amount), beneficiaryName])
        : t(texts.ContributionRemoved);
    // Comes before the look at the amount, because neither "removed" nor "not removed" would be
    // known to be true.
    if (result.reason === 'add_tip_unanswered') return t('NotKnownWhetherItWentThrough');
    if (amount === 0) return t(texts.ContributionNotRemoved);
    if (result.maxTipRupees !== undefined) return t(texts.contributionovermax, [rupees(result.maxTipRupees)]);
    return t(texts.ContributionNotAdded);
  }

  // `ofRide` is fixed at the press, so the result is stored for that ride even if `rideId` changes
  // during the wait.
  async function send(ofRide: string, amount: number) {
    const isLatest = beginChange();
    setPendingAmount(amount);
    setCelebrationAmount(null);
    setToast(null);
    const result = await (amount > 0 ? campaign.contribute(amount) : campaign.removeContribution());
    if (result.ok) {
      dispatch(rideActions.setContribution({ id: ofRide, payload: amount }));
      if (amount > 0) setCelebrationAmount(amount);
    } else if (result.reason === 'add_tip_unanswered')
      void quietly('What the rider gives is unknown:', () => leaveToBooking(bookingId, ofRide, isLatest));
    // Reached without waiting for the booking after a lost answer, so the rider can try again
    // while that is still being fetched.
    setToast({ message: messageFor(amount, result), isError: !result.ok });
    setPendingAmount(null);
  }

  /** Sends a contribution. Resolves when it has worked or failed. Presses until then send nothing more. */
  function submitContribution(amount: number): Promise<void> {
    if (!rideId) return Promise.resolve();
    // A press of 20 while 10 is under way gets the promise of the 10, and the 20 is not sent.
    // `finally` empties the ref after a failure too; otherwise no later change could start.
    submission.current ??= send(rideId, amount).finally(() => {
      submission.current = undefined;
    });
    return submission.current;
  }

  // The campaign is spread first so that the names below win: its own `removeContribution` would
  // bypass the limit of one change at a time.
  return {
    ...campaign,
    beneficiaryName,
    driver: ride,
    contributedAmount,
    celebrationAmount,
    pendingAmount,
    submitInFlight: pendingAmount !== null,
    sheetRefs: { contribute, customTip, edit },
    openContributeSheet: () => contribute.current?.present(),
    openCustomTipSheet: () => customTip.current?.present(),
    openEditSheet: () => edit.current?.present(),
    contributePreset: (amount: number) => void submitContribution(amount),
    submitContribution,
    removeContribution: () => submitContribution(0),
    toast,
    dismissToast: () => setToast(null),
  };
}

export type RideFundraisingController = ReturnType<typeof useRideFundraising>;
