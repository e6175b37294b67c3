import { latch } from '@/app/async/latch';

/**
 * Opens when the home sheet has found its place for the first time. Until then `FirstHomeSheet` stands there.
 */
export const homeSheetStands = latch();
