import { selectSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectIsCustomTip } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { logTipChange } from '../boost/boost-events';
import { useBoostData } from '../boost/use-boost-data';

/** The tip of the draft, and the ways to change it. */
export function useBoostTips(tipOptions: readonly number[]) {
  const id = useAppSelector(state => selectSearchId(state));
  const { tipAmount: selectTip = 0, setTipAmount } = useBoostData();
  const isCustomTip = useAppSelector(state => selectIsCustomTip(state));
  // A tip that isn't on offer was typed in, or came with other vehicles: it has to show all the same.
  const isCustomSelected = selectTip > 0 && (!!isCustomTip || !tipOptions.includes(selectTip));
  const sliderValues = [...new Set([0, ...tipOptions, selectTip])].sort((a, b) => a - b);

  const setTip = (amount: number, isTyped = false) => {
    logTipChange();
    dispatch(searchActions.setIsCustomTip({ id, payload: isTyped }));
    setTipAmount(amount || undefined);
  };
  return {
    selectTip,
    isCustomSelected,
    sliderValues,
    currentIndex: sliderValues.indexOf(selectTip),
    filteredTipOptions: tipOptions.filter(amount => amount > 0),
    handleTipChange: (amount: number) => setTip(amount),
    /** A second press takes the tip back. */
    handleTipTagPress: (amount: number) => setTip(amount === selectTip && !isCustomSelected ? 0 : amount),
    handleCustomTip: (amount: number) => setTip(amount, true),
  };
}
