/*
 * Declares the switches for what can go wrong during a ride, which the panel shows and the edit
 * routes, the driver search and the Fleet Engine feed read.
 */
import { mockSwitch } from '../panel-controls';

export const refusesNextChange = mockSwitch('refusesNextChange', 'The next change of the trip is refused');
export const revisedFareNeverComes = mockSwitch('revisedFareNeverComes', 'The revised fare never comes');
export const noBetterDriver = mockSwitch('noBetterDriver', 'No better driver is found');
export const fleetEngineIsSilent = mockSwitch('fleetEngineIsSilent', 'Fleet Engine falls silent', {
  hint: 'The app then asks the backend for the car',
});
