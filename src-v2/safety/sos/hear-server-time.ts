import { deadline } from '@/app/async/deadline';
import { quietly } from '@/app/async/quietly';
import { isUnanswered } from '@/app/http/api-error';
import { askForPendingSos } from './sos-details';

const WAITED_FOR_MS = 3000;

/** Any answer of the backend brings `serverNow` up to date. Tells whether one came. */
export async function hearServerTime() {
  const outcome = await quietly('The server didn’t tell the time:', () =>
    deadline(WAITED_FOR_MS, async () => askForPendingSos()),
  );
  return !!outcome && !(outcome.error && isUnanswered(outcome.error));
}
