import { mockClock } from './mock-clock';
import { scenarioEngine } from './scenario-engine';
import { forgetAllRecords } from './stored-record';

/** Makes the mock backend forget the rider and all that happened. */
export function resetMockBackend() {
  forgetAllRecords();
  mockClock.reset();
  scenarioEngine.setScenario('happyPath');
}
