import { DriverContact } from '../contact/DriverContact';
import { UpgradeOverlay } from '../forms/UpgradeOverlay';
import { RideConfirmedModals } from './RideConfirmedModals';

/** What can open over the ride screen: calls and messages, its sheets, and the news of a better car. */
export const RideLayers = ({ bookingId }: { bookingId: string }) => (
  <>
    <DriverContact bookingId={bookingId} />
    <RideConfirmedModals bookingId={bookingId} />
    <UpgradeOverlay bookingId={bookingId} />
  </>
);
