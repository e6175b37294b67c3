import { wait } from '@/app/async/wait';

/** The satellites get five seconds, and after them the networks answer at once. */
const LONGEST_WAIT_MS = 6000;

let search: Promise<unknown> = Promise.resolve();

/** Called when the phone was taken up and looks for its position. */
export function lookingForPosition(found: Promise<unknown>) {
  search = found;
}

/** Until then the last position that is known may be from before the phone went into a pocket. */
export const firstPosition = () => Promise.race([search, wait(LONGEST_WAIT_MS)]);
