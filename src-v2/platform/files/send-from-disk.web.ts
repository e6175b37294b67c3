/*
 * Offers no upload from the disk, so callers must check `sendFromDisk` first.
 */
import type * as Phone from './send-from-disk';

export const sendFromDisk: typeof Phone.sendFromDisk = undefined;
export const removeOutgoing = () => undefined;
