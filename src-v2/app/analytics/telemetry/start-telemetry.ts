import { whenFirstContentFrameDrawn } from '../../launch/first-frame';
import { addMiddleware } from '../../store/store';
import { apiEventLogger } from './api-event-logger';
import { bookingJourneyLogger } from './booking/booking-journey-logger';
import { bootJourney } from './boot/boot-journey';
import { searchJourneyLogger } from './search/search-journey-logger';

/** Begins to watch what the app does. Called once, before its first call to the backend. */
export function startTelemetry() {
  for (const logger of [apiEventLogger, searchJourneyLogger, bookingJourneyLogger]) addMiddleware(logger);
  // The splash goes when there is something to see.
  whenFirstContentFrameDrawn(() => bootJourney.noteSplashHidden(Date.now()));
}
