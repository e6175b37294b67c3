/*
 * Fetches a driver's profile and hands it to the screen that draws it. Both queries are hooks and
 * so are called on each render, but their skip conditions are opposites: exactly one is active,
 * and a driver ID takes precedence over a ride ID. The loading wrapper gets that active query, and
 * treats an answer without a profile in it as empty.
 */
import type { ScreenProps } from '@/app/routes/screen-params';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { DriverProfileScreen, DriverProfileShimmer } from './DriverProfileScreen';
import {
  useKnowYourDriverRideIdGetQuery,
  useKnowYourFavDriverDriverIdGetQuery,
} from './driver-profile-endpoints';
import { driverProfileTexts as texts } from './driver-profile-texts';

/** The profile of a favourite driver, or else of a ride's driver. */
export function DriverProfileFlow({ rideId, driverId, vehicleServiceType }: ScreenProps<'driverProfile'>) {
  // The empty string only satisfies the argument's type: without a driver ID the query is skipped.
  const ofFavourite = useKnowYourFavDriverDriverIdGetQuery(
    { driverId: driverId ?? '', isImages: true },
    { skip: !driverId },
  );
  const ofRide = useKnowYourDriverRideIdGetQuery(
    { rideId: rideId ?? '', isImages: true },
    { skip: !!driverId },
  );
  return (
    <Screen testID="driver-profile" titleKey={texts.DriverProfile} isPadded={false}>
      <LoadedContent
        query={driverId ? ofFavourite : ofRide}
        skeleton={<DriverProfileShimmer />}
        isEmpty={({ response }) => !response}
        empty={{ icon: 'user', titleKey: texts.DriverProfileMissing }}
      >
        {({ response }) =>
          response && <DriverProfileScreen driverData={response} vehicleServiceType={vehicleServiceType} />
        }
      </LoadedContent>
    </Screen>
  );
}
