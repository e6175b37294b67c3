import {
  deleteItem,
  getNumberItem,
  getStringItem,
  setNumberItem,
  setStringItem,
} from '@/app/storage/storage';

/** When drivers were first asked for a search. Kept over a restart, but only for the latest search. */
export const searchStartOf = (searchId: string | null): number | undefined =>
  getStringItem('PROGRESS_SEARCH_ID') === (searchId ?? '') ? getNumberItem('PROGRESS_START_TIME') : undefined;

export function keepSearchStart(searchId: string | null, startedAt: number) {
  if (searchStartOf(searchId) === startedAt) return;
  setStringItem('PROGRESS_SEARCH_ID', searchId ?? '');
  setNumberItem('PROGRESS_START_TIME', startedAt);
}

/** The driver has been found. Should they give the ride back, the same search begins anew. */
export const forgetSearchStart = () => deleteItem('PROGRESS_SEARCH_ID');
