/*
 * Holds the switch that tips and fee waivers take first.
 */
import { mockSwitch } from '../panel-controls';

export const refusesNext = mockSwitch('refusesNextAfterRide', 'The next tip, rating or dispute is refused');
