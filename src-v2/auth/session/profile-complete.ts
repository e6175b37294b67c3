import type { ProfileRes } from '@/api/entities/rider/profile';

/** "User" is what the backend calls riders who gave no name. */
export const isNewcomer = ({ firstName }: ProfileRes) => (firstName ?? 'User') === 'User';

/** Drivers need a name to call, and a number. */
export const isProfileIncomplete = (profile: ProfileRes) =>
  !profile.firstName || isNewcomer(profile) || !profile.maskedMobileNumber;
