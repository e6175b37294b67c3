import type { UnknownAction } from '@reduxjs/toolkit';
import { logger } from '../log/logger';
import { selectToken } from '../rider/auth-slice';
import type { AppState } from '../store/store';
import { isWaitingForDriver } from './driver-search';
import { fieldsWith, pick } from './field-lives';
import { sessionFields } from './session-state';

const tripFields = fieldsWith(sessionFields, field => field.isHeld === true);
const stageFields: readonly string[] = ['bottomSheetStage', 'bottomSheetStageSrc'];
/** What the rider's record loses as soon as another search is shown. */
const searchFields = ['searchId', 'confirmedEstimateId', 'awaitedBookingId'] as const;

/**
 * A trip stays as it is while its driver is looked for: once another one had taken its place, that search
 * could neither be shown nor called off. So what an action changes of it is put back, and nobody has to think
 * of it. Whoever wants to go on from the search ends it first, with `endDriverSearch`.
 */
export function holdTrip(before: AppState | undefined, after: AppState, action: UnknownAction): AppState {
  const [was, now] = [before?.session, after.session];
  if (!before || !was?.isSearchRunning || !now.isSearchRunning) return after;
  const isStageFree = isWaitingForDriver(now.bottomSheetStage);
  const changed = tripFields.filter(
    field => now[field] !== was[field] && !(isStageFree && stageFields.includes(field)),
  );
  const id = selectToken(after) ?? '';
  const rider = before.user?.[id];
  const isReplaced = !!rider && rider.searchId !== after.user[id]?.searchId;
  if (changed.length === 0 && !isReplaced) return after;
  const names = isReplaced ? [...changed, 'searchId'] : changed;
  logger.logInfo(
    `${action.type} changes nothing of a trip whose driver is looked for: ${names}`,
    'DriverSearch',
  );
  const kept = { ...after, session: { ...now, ...pick(was, changed) } };
  return isReplaced
    ? {
        ...kept,
        user: { ...after.user, [id]: { ...after.user[id], ...pick(rider, searchFields) } as typeof rider },
      }
    : kept;
}
