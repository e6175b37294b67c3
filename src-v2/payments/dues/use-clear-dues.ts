import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAreCardsOn } from '../cards/saved-cards';
import { handleClearDues, refetchDueAmount } from './clear-dues';
import { usePaymentGetDueAmountGetQuery } from './dues-endpoints';
import { duesActions, selectDues } from './dues-slice';

const resetStatus = () => void dispatch(duesActions.setStatus('idle'));

/**
 * What the rider owes for earlier rides. Where cards are switched off, nothing is
 * owed and nothing is requested.
 */
export function useClearDues() {
  const isOn = useAppSelector(selectAreCardsOn);
  const { data, isLoading } = usePaymentGetDueAmountGetQuery(undefined, { skip: !isOn });
  const dueAmount = (isOn && data?.totalDueAmount) || 0;
  return {
    /** Not answered yet, not even once. */
    isFirstAsked: isLoading,
    hasDues: dueAmount > 0,
    dueAmount,
    dueCurrency: data?.currency,
    clearDuesStatus: useAppSelector(state => selectDues(state).status),
    handleClearDues,
    resetStatus,
    refetchDueAmount,
  };
}

/** A charge fails only after its ride has ended, so what was asked earlier says nothing of it. */
const DUES_HOLD_SECONDS = 5;

/** What is still to be paid for one ride, because its charge has failed. */
export function useDueOfRide(rideId?: string): number {
  const isOn = useAppSelector(selectAreCardsOn);
  const { due } = usePaymentGetDueAmountGetQuery(undefined, {
    skip: !isOn,
    refetchOnMountOrArgChange: DUES_HOLD_SECONDS,
    selectFromResult: ({ data }) => ({ due: data?.rides.find(ride => ride.rideId === rideId)?.amount ?? 0 }),
  });
  return isOn ? due : 0;
}
