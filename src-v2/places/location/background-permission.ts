import { AppState } from 'react-native';
import { logger } from '@/app/log/logger';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import type { TextKey } from '@/i18n/english';
import { getTranslationString } from '@/i18n/translate';
import { deviceInfo } from '@/platform/device/device-info';
import { canOpenAppSettings, openAppSettings } from '@/platform/location/app-settings';
import { locationAccess } from '@/platform/location/location-access';
import { type AlertButton, showSystemAlert } from '@/platform/system-alert/system-alert';
import { requestToEnableGps, showPermissionBlockedToast } from './location-permission';

/** From Android 10 on, the position in the background is a permission of its own. */
const ASKED_APART_FROM = 29;
/** From Android 11 on, it can be granted in the settings only. */
const GRANTED_IN_SETTINGS_FROM = 30;

type Button = Omit<AlertButton, 'text'> & { textKey: TextKey };
const cancel: Button = { textKey: 'Cancel', isCancel: true };

function ask(
  title: TextKey,
  message: TextKey,
  buttons: Button[],
  more: { appName?: string; canDismiss?: boolean } = {},
) {
  const { appName = selectAppConfig(store.getState()).textConfig.appReadableName, canDismiss } = more;
  showSystemAlert({
    title: getTranslationString(title),
    message: getTranslationString(message, [appName]),
    buttons: buttons.map(({ textKey, ...button }) => ({ ...button, text: getTranslationString(textKey) })),
    canDismiss,
  });
}

async function openSettings(): Promise<boolean> {
  try {
    await openAppSettings();
    return true;
  } catch (error) {
    logger.warn('[Permissions] Error opening settings:', error);
    return false;
  }
}
const settings: Button = { textKey: 'OpenSettings', onPress: () => void openSettings() };

/** Says first what the position is for. @public No screen asks this way. */
export const requestFineLocationPermission = (): Promise<boolean> =>
  new Promise(answer => {
    const no = () => answer(false);
    const request = async () => {
      try {
        answer((await locationAccess.request()) === 'GRANTED');
      } catch (error) {
        logger.warn('[Permissions] Error requesting fine location:', error);
        no();
      }
    };
    ask(
      'LocationPermission',
      'LocationPermissionDescription',
      [
        { textKey: 'AskMeLater', onPress: no },
        { ...cancel, onPress: no },
        { textKey: 'OK', onPress: () => void request() },
      ],
      { canDismiss: false },
    );
  });

/** Resolves once the rider has come back from another app, such as the phone's settings. */
const backInApp = () =>
  new Promise<void>(resolve => {
    const listener = AppState.addEventListener('change', state => {
      if (state !== 'active') return;
      listener.remove();
      resolve();
    });
  });

const agreesToBackground = () =>
  new Promise<boolean>(answer =>
    showBackgroundLocationRationale(
      () => answer(true),
      () => answer(false),
    ),
  );

/**
 * Gets all that sharing the live position needs while the app is closed; false when the rider says no. With
 * `explains` they read what the background is for before the system asks.
 */
export async function requestBackgroundLocationPermission({ explains = false } = {}): Promise<boolean> {
  try {
    const known = await locationAccess.permission();
    const isNear =
      known === 'GRANTED' || known === 'LIMITED' || (await locationAccess.request()) === 'GRANTED';
    if (!isNear) {
      // A browser's settings are beside the address, where no button leads.
      if (canOpenAppSettings)
        ask('LocationPermissionRequired', 'LocationPermissionRequiredDescription', [cancel, settings]);
      else showPermissionBlockedToast();
      return false;
    }
    if (deviceInfo.apiLevel < ASKED_APART_FROM) return true;
    if (explains) {
      if (!(await agreesToBackground())) return false;
      if (deviceInfo.apiLevel >= GRANTED_IN_SETTINGS_FROM) {
        await backInApp();
        return hasBackgroundLocationPermission();
      }
    }
    if ((await locationAccess.requestBackground()) === 'GRANTED') return true;
    ask('BackgroundLocationRequired', 'BackgroundLocationRequiredDescription', [cancel, settings]);
    return false;
  } catch (error) {
    logger.warn('[Permissions] Error requesting background permission:', error);
    ask('Error', 'LocationPermissionFailed', [{ textKey: 'OK' }]);
    return false;
  }
}

export async function hasBackgroundLocationPermission(): Promise<boolean> {
  const isApart = deviceInfo.apiLevel >= ASKED_APART_FROM;
  try {
    return (
      (await (isApart ? locationAccess.backgroundPermission() : locationAccess.permission())) === 'GRANTED'
    );
  } catch (error) {
    logger.warn(`[Permissions] Error checking ${isApart ? 'Android permission' : 'fine location'}:`, error);
    return false;
  }
}

/** Explains why the app wants to know the position in the background, before the system asks. */
export function showBackgroundLocationRationale(
  onContinue: () => void,
  onNotNow?: () => void,
  appName?: string,
) {
  const look = { appName, canDismiss: false };
  const notNow: Button = { textKey: 'NotNow', isCancel: true, onPress: onNotNow };
  if (deviceInfo.apiLevel < GRANTED_IN_SETTINGS_FROM) {
    const buttons = [notNow, { textKey: 'Continue', onPress: onContinue } as const];
    return ask('BackgroundLocationAccess', 'BackgroundLocationAccessDescription', buttons, look);
  }
  const goOn = async () => ((await openSettings()) ? onContinue() : onNotNow?.());
  const buttons = [notNow, { textKey: 'OpenSettings', onPress: () => void goOn() } as const];
  return ask('BackgroundLocationAccess', 'BackgroundLocationAccessInSettings', buttons, look);
}

export const showGpsRequiredAlert = () =>
  ask(
    'GpsRequired',
    'GpsRequiredDescription',
    [cancel, { textKey: 'TurnOnGps', onPress: () => void requestToEnableGps() }],
    { canDismiss: false },
  );
