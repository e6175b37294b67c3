/*
 * Joins three groups of interface defaults into one flat record; on a shared key the later spread
 * wins.
 */
import { homeUi } from './home-ui';
import { rideUi } from './ride-ui';
import { transitUi } from './transit-ui';

export const uiConfig = { ...homeUi, ...rideUi, ...transitUi };
