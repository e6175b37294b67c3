import { useState } from 'react';
import type { LocationObject } from '@/app/session/places';
import { fetchRecents } from './legacy-recents';

/** The places used last, newest first, as they were when the screen opened. */
export function useRecentSearches(): LocationObject[] {
  const [recents] = useState(() => fetchRecents() ?? []);
  return recents;
}
