import { SuggestedPickupToggle } from './SuggestedPickupToggle';
import { useWalkAndSave } from './use-walk-and-save';
import { WalkAndSaveSheet } from './WalkAndSaveSheet';

/** The offer to walk a little for a lower fare, above the cards of either design. */
export function WalkAndSave() {
  const { toggleProps, sheetProps } = useWalkAndSave();
  return (
    <>
      {toggleProps && <SuggestedPickupToggle {...toggleProps} />}
      {sheetProps && <WalkAndSaveSheet {...sheetProps} />}
    </>
  );
}
