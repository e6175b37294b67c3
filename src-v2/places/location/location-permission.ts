import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { colors } from '@/design/tokens/colors';
import { getTranslationString } from '@/i18n/translate';
import { openAppSettings } from '@/platform/location/app-settings';
import { locationAccess } from '@/platform/location/location-access';

/** The phone asks no more: the rider is shown the way to its settings. */
function showPermissionBlockedToast() {
  dispatch(
    sessionActions.setToastProps({
      visible: true,
      messageTextKey: 'Pleasegrantaccessfromtheappsettings',
      backgroundColor: '#374151',
      buttons: [
        { title: getTranslationString('Settings'), color: colors.neutral900, onPress: openAppSettings },
      ],
    }),
  );
}

export async function isLocationPermissionGranted(): Promise<boolean> {
  try {
    return (await locationAccess.permission()) === 'GRANTED';
  } catch (error) {
    console.warn('Error checking location permission:', error);
    return false;
  }
}

export async function requestLocationPermission(): Promise<boolean> {
  try {
    const permission = await locationAccess.request();
    if (permission === 'BLOCKED') showPermissionBlockedToast();
    return permission === 'GRANTED';
  } catch (error) {
    console.warn('Error requesting location permission:', error);
    return false;
  }
}

export const isGpsEnabled = () => locationAccess.areServicesOn();
export const requestToEnableGps = () => locationAccess.turnServicesOn();

/** Whether the rider's position can't be known as things are. */
export const isLocationOff = async () => !(await isLocationPermissionGranted()) || !(await isGpsEnabled());

/** Asks for whatever is missing until the position can be known; false when the rider says no. */
export async function requestLocationAccess(): Promise<boolean> {
  const isGranted = (await isLocationPermissionGranted()) || (await requestLocationPermission());
  return isGranted && ((await isGpsEnabled()) || requestToEnableGps());
}
