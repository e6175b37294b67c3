import { useBottomSheet } from '@gorhom/bottom-sheet';
import { useEffect } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { EstimatesSnap } from '../map/estimates-sheet-stops';
import { selectIsSingleEstimate } from '../record/search-selectors';
import { SuggestedPickupToggle } from './SuggestedPickupToggle';
import { useWalkAndSave } from './use-walk-and-save';
import { WalkAndSaveSheet } from './WalkAndSaveSheet';
import { selectAreWalkOptionsOpen } from './walk-selectors';

/** The offer to walk a little for a lower fare, above the cards of either design. */
export function WalkAndSave() {
  const { toggleProps, sheetProps } = useWalkAndSave();
  const { snapToIndex } = useBottomSheet();
  const isCovered = useAppSelector(selectAreWalkOptionsOpen);

  // Lowers the sheet with the fares while the sheet of walks lies over it, so that the map stays in view.
  useEffect(() => {
    if (!isCovered) return undefined;
    snapToIndex(EstimatesSnap.Map);
    return () => {
      const state = store.getState();
      const isBack = state.session.bottomSheetStage === 'ChooseRide' && !selectIsSingleEstimate(state);
      if (isBack) snapToIndex(EstimatesSnap.List);
    };
  }, [isCovered, snapToIndex]);

  return (
    <>
      {toggleProps && <SuggestedPickupToggle {...toggleProps} />}
      {sheetProps && <WalkAndSaveSheet {...sheetProps} />}
    </>
  );
}
