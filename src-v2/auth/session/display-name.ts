import type { ProfileRes } from '@/api/entities/rider/profile';

/** The rider's first and last name as one text, or nothing when the profile has neither. */
export const buildDisplayName = ({ firstName, lastName }: Pick<ProfileRes, 'firstName' | 'lastName'>) =>
  [firstName, lastName]
    .filter(part => part?.trim())
    .join(' ')
    .trim() || undefined;
