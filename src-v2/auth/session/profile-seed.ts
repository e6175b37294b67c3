import { decodeProfileRes, type ProfileRes } from '@/api/entities/rider/profile';
import type { VerifyAnswer } from '../auth-endpoints';

/** The profile as far as the answer to a sign-in tells it. */
export function buildProfileRes({ person, isPersonBlocked }: VerifyAnswer): ProfileRes {
  const seed = {
    ...person,
    hasDisability: person?.hasDisability ?? false,
    isPayoutEnabled: false,
    isBlocked: isPersonBlocked ?? false,
    language: person?.language ?? 'ENGLISH',
  };
  const profile = decodeProfileRes(seed);
  if (!profile.ok) throw new Error(profile.reason);
  return profile.value;
}
