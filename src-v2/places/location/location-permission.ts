import { AppState } from 'react-native';
import { logger } from '@/app/log/logger';
import { showToast, showToastMeanwhile } from '@/design/toast/show-toast';
import { defineTexts } from '@/i18n/define-texts';
import { canOpenAppSettings, openAppSettings } from '@/platform/location/app-settings';
import { locationAccess } from '@/platform/location/location-access';

const texts = defineTexts({
  AllowLocationInBrowser: 'To allow location, tap the icon next to the web address.',
});

let returns: { remove(): void } | undefined;

/** The phone asks no more: the rider is shown the way to its settings, until they have allowed it there. */
export function showPermissionBlockedToast() {
  if (!canOpenAppSettings) return showToast(texts.AllowLocationInBrowser, { durationMs: 8000 });
  const hide = showToastMeanwhile('Pleasegrantaccessfromtheappsettings', {
    backgroundColor: '#374151',
    durationMs: 'untilHidden',
    action: { textKey: 'Settings', onPress: () => void openAppSettings() },
  });
  returns?.remove();
  returns = AppState.addEventListener('change', async state => {
    if (state !== 'active' || !(await isLocationPermissionGranted())) return;
    returns?.remove();
    hide();
  });
}

export async function isLocationPermissionGranted(): Promise<boolean> {
  try {
    return (await locationAccess.permission()) === 'GRANTED';
  } catch (error) {
    logger.warn('Error checking location permission:', error);
    return false;
  }
}

export async function requestLocationPermission(): Promise<boolean> {
  try {
    const permission = await locationAccess.request();
    if (permission === 'BLOCKED' || permission === 'LIMITED') {
      logger.info('The permission is denied and cannot be requested again.');
      showPermissionBlockedToast();
    }
    return permission === 'GRANTED';
  } catch (error) {
    logger.warn('Error requesting location permission:', error);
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
