/*
 * Finds the rider's disability in two steps: a selector reads the tag from the profile, and a hook
 * looks up its full record in the backend's list.
 */
import type { Disability } from '@/api/entities/rider/account';
import { useDisabilityListGetQuery } from '@/app/endpoints/profile-endpoints';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';

export function selectDisabilityTag(state: AppState) {
  const profile = selectUserProfile(state);
  // A tag left in the profile doesn't count unless `hasDisability` is set.
  return profile?.hasDisability ? profile.disability : undefined;
}

/** The profile keeps only a tag; this is the backend's record for it. */
export function useProfileDisability(): Disability | undefined {
  const tag = useAppSelector(selectDisabilityTag);
  // Without a tag there is nothing to look up, so the request is skipped.
  const { data } = useDisabilityListGetQuery(undefined, { skip: !tag });
  return tag ? data?.find(disability => disability.tag === tag) : undefined;
}
