import { FeedbackPopup } from '../../after/feedback-questions/FeedbackSlot';
import { DriverContact } from '../contact/DriverContact';
import { UpgradeOverlay } from '../forms/UpgradeOverlay';
import { FundraisingLayers } from '../fundraising/FundraisingLayers';
import { RideConfirmedModals } from './RideConfirmedModals';

/**
 * What can open over the ride screen: calls and messages, its sheets,
 * questions, and the news of a better car.
 */
export const RideLayers = ({ bookingId }: { bookingId: string }) => (
  <>
    <DriverContact bookingId={bookingId} />
    <RideConfirmedModals bookingId={bookingId} />
    <UpgradeOverlay bookingId={bookingId} />
    <FundraisingLayers />
    <FeedbackPopup />
  </>
);
