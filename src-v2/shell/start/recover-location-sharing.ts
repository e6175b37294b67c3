import { quietly } from '@/app/async/quietly';
import { logger } from '@/app/log/logger';
import { selectToken } from '@/app/rider/auth-slice';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { APP_CONFIG } from '@/config/running-edition';
import { nativeHost } from '@/platform/host/native-host';

/**
 * Goes on with a share of the live position that ran when the app was closed. A service that nobody needs is stopped,
 * also one that an earlier stop or logout has failed to stop.
 */
export async function recoverLocationSharing() {
  const state = store.getState();
  const context = selectLocationSharingContext(state);
  const service = nativeHost.LocationServiceModule;
  const elapsed = context ? Math.floor((Date.now() - context.timestamp) / 1000) : 0;
  const hasEnded = !context || elapsed >= context.duration;
  const end = () => void dispatch(sessionActions.clearLocationSharingSession());

  if (!service) {
    if (context && hasEnded) end();
    return;
  }
  try {
    const isRunning = await service.isLocationServiceRunning();
    if (hasEnded) {
      if (isRunning) await quietly('Error stopping expired service:', () => service.stopLocationService());
      if (context) end();
    } else if (!isRunning) {
      const { locationSharingUpdateIntervalMs, locationSharingMinDisplacementMeters } =
        APP_CONFIG.value.sosConfig.liveLocationSharingConfig;
      await service.startLocationService(
        context.sosId,
        context.duration - elapsed,
        locationSharingUpdateIntervalMs,
        locationSharingMinDisplacementMeters,
        selectToken(state) ?? '',
      );
    }
  } catch (error) {
    logger.warn('Failed to restart location service:', error);
    if (context) end();
  }
}
