import type { ProfileRes } from '@/api/entities/rider/profile';

/** All of the rider's names as one text; empty when there is none. */
export const fullNameOf = (profile: ProfileRes | undefined) =>
  [profile?.firstName, profile?.middleName, profile?.lastName]
    .map(name => name?.trim())
    .filter(Boolean)
    .join(' ');

/** The first letters of a name's first two words, for riders without a picture. */
export const initialsOf = (name: string) =>
  name
    .trim()
    .split(/\s+/)
    .slice(0, 2)
    .map(word => word.charAt(0).toUpperCase())
    .join('');

/** The first and the last word of a name, and what stands between them. */
export function splitName(name: string) {
  const [firstName = '', ...rest] = name.trim().split(/\s+/);
  const lastName = rest.pop() ?? '';
  return { firstName, middleName: rest.join(' '), lastName };
}
