import { quietly } from '@/app/async/quietly';
import { mockRider } from '../mock-rider';

/**
 * Changes what the backend knows of the rider, which the app reads with the
 * profile: now, or once it is online.
 */
export async function changeProfile(changes: Record<string, unknown>) {
  mockRider.update(changes);
  const { refreshProfile } = await import('@/app/rider/refresh-profile');
  await quietly('The profile was not fetched again:', refreshProfile);
}
