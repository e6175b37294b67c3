/*
 * Connects telemetry to the running app: three loggers join the store's middleware at once, while
 * two launch hooks wait for their moment. The loggers come first so that they see the actions
 * dispatched afterwards.
 */
import { buildSetting } from '@/platform/settings/build-settings';
import { quietly } from '../../async/quietly';
import { whenLaunchSettled } from '../../launch/first-frame';
import { whenSplashHidden } from '../../launch/splash';
import { addMiddleware } from '../../store/store';
import { apiEventLogger } from './api-event-logger';
import { bookingJourneyLogger } from './booking/booking-journey-logger';
import { bootJourney } from './boot/boot-journey';
import { searchJourneyLogger } from './search/search-journey-logger';

/** Begins to watch what the app does. Called once, before its first call to the backend. */
export function startTelemetry() {
  for (const logger of [apiEventLogger, searchJourneyLogger, bookingJourneyLogger]) addMiddleware(logger);
  whenSplashHidden(() => bootJourney.noteSplashHidden(Date.now()));
  // The import happens only after launch, so the delivery module costs nothing during it. If the
  // import or the start fails, `quietly` logs that.
  if (buildSetting('APP_MONITOR_URL'))
    whenLaunchSettled(() =>
      quietly('The log is not delivered:', async () =>
        (await import('../services/deliver-log')).startDelivery(),
      ),
    );
}
