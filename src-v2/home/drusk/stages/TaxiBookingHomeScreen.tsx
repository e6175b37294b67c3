import { ProfiledHomeScreen } from '../../HomeScreen';
import { useStageScreen } from './use-stage-screen';

/** The ride search over the transit home. It closes once no ride is being put together any more. */
export function TaxiBookingHomeScreen() {
  return useStageScreen('homeScreen') && <ProfiledHomeScreen />;
}
