import { SearchType } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { ConfirmPickup } from '@/places/confirm-pickup/ConfirmPickup';
import { PickupInstructionDisplay } from '@/ride/pickup-note/PickupInstructionDisplay';

/**
 * Places know nothing of rides, so the note for the driver joins the pin here. A
 * journey by transit has no driver.
 */
export function ConfirmPickupStage() {
  const isTransit = useAppSelector(({ session }) => session.searchType === SearchType.PUBLIC_TRANSPORT);
  return <ConfirmPickup Note={isTransit ? undefined : PickupInstructionDisplay} />;
}
