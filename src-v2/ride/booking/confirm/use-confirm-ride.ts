import { useAppSelector } from '@/app/store/hooks';
import { selectIsBeingBooked } from '../../search/record/search-selectors';
import { confirmRide, type TellOfOtherRide } from './confirm-ride';

/**
 * The one way to book the chosen ride. It settles when the rider is on the way
 * to it, or has been told why not.
 */
export function useConfirmRide(): {
  confirm(tellOfOther?: TellOfOtherRide): Promise<void>;
  isConfirming: boolean;
} {
  const isConfirming = useAppSelector(selectIsBeingBooked);
  const confirm = async (tellOfOther?: TellOfOtherRide) => {
    await confirmRide(undefined, tellOfOther);
  };
  return { confirm, isConfirming };
}
