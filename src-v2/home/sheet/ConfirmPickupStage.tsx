import { ConfirmPickup } from '@/places/confirm-pickup/ConfirmPickup';
import { PickupInstructionDisplay } from '@/ride/pickup-note/PickupInstructionDisplay';

/** Places know nothing of rides, so the note for the driver joins the pin here. */
export const ConfirmPickupStage = () => <ConfirmPickup Note={PickupInstructionDisplay} />;
