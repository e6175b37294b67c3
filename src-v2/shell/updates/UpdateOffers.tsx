import { OTAUpdateBanner } from '../start/OTAUpdateBanner';
import { AppUpdatePrompt } from './AppUpdateRestartSnackbar';

/** Offers the restart that brings a new version, wherever that one came from. */
export const UpdateOffers = () => (
  <>
    <OTAUpdateBanner />
    <AppUpdatePrompt />
  </>
);
