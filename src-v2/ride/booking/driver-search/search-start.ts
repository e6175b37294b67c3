import { safeJsonParse } from '@/app/log/safe-json-parse';
import { getStringItem, setStringItem } from '@/app/storage/storage';

interface SearchStart {
  searchId?: string | null;
  startedAt?: number;
}

/** When drivers were first asked for a search. It outlives a restart, and other searches have none of it. */
export function searchStartOf(searchId: string | null): number | undefined {
  const stored = safeJsonParse<SearchStart>(getStringItem('PROGRESS_START_TIME'), {}, 'search start');
  return stored.searchId === searchId ? stored.startedAt : undefined;
}

export const keepSearchStart = (searchId: string | null, startedAt: number) =>
  setStringItem('PROGRESS_START_TIME', JSON.stringify({ searchId, startedAt } satisfies SearchStart));
