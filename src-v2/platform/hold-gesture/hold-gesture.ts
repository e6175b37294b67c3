/*
 * Passes the two-finger hold on unchanged, with no key beside it.
 */
import { twoFingers } from './two-fingers';

export const holdGesture = twoFingers;
