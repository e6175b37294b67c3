/*
 * Wraps its children in a button that opens the driver's profile, if the `showDriverProfile` flag
 * is on. With the flag off the children are returned bare, so the caller's layout has to work with
 * and without the wrapper.
 */
import type { ReactNode } from 'react';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { selectFeatureFlags } from '@/config/selectors';
import { Pressable } from '@/design/press/pressables';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { createRideSlot } from '../shared/create-ride-slot';

interface DriverProfileLinkProps {
  /**
   * Missing as long as there is only a booking. A press then does nothing.
   */
  rideId?: string;
  vehicleServiceType?: string;
  children: ReactNode;
}

const texts = defineTexts({ OpenDriverProfile: 'Open driver profile' });

function ProfileLink({ rideId, vehicleServiceType, children }: DriverProfileLinkProps) {
  const t = useTranslate();
  const { showDriverProfile } = useAppSelector(selectFeatureFlags);
  // Stays below the hooks, which must run in the same order on each render, whatever the flag
  // says.
  if (!showDriverProfile) return children;
  return (
    <Pressable
      testID="driver_name_btn"
      eventName="driver_name_btn"
      accessibilityRole="button"
      accessibilityHint={t(texts.OpenDriverProfile)}
      hitSlop={12}
      onPress={() => rideId && navigate('driverProfile', { rideId, vehicleServiceType, driverId: null })}
    >
      {children}
    </Pressable>
  );
}

/** Makes the driver's name lead to the profile. Both designs behave alike. */
export const DriverProfileLink = createRideSlot('driverProfile', {
  classic: ProfileLink,
  modern: ProfileLink,
});
