import { serverNow } from '../time/each-second';
import type { PositionFix } from './session-state';

/**
 * Milliseconds since a position was found. Its time may come from its satellites, while the phone's date is
 * wrong. Then the server's is right.
 */
export const ageOfFix = ({ timestamp = 0 }: PositionFix) =>
  Math.min(Math.abs(Date.now() - timestamp), Math.abs(serverNow() - timestamp));
