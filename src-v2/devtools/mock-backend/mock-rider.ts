import { safeJsonParse } from '@/app/log/safe-json-parse';
import { keyValueStore } from '@/platform/storage/key-value-store';

const STORED_RIDER = 'mock_backend_rider';

/** What the mock backend knows of the rider who signed in. */
const newRider = {
  id: 'mock-profile-001',
  gender: 'UNKNOWN',
  language: 'ENGLISH',
  maskedMobileNumber: '****5555',
  referralCode: 'TEST123',
  customerReferralCode: 'TEST123',
  hasCompletedSafetySetup: true,
};

type Rider = typeof newRider & Record<string, unknown>;

export const mockRider = {
  get: (): Rider => ({
    ...newRider,
    ...safeJsonParse(keyValueStore.getString(STORED_RIDER), {}, 'mock rider'),
  }),
  update(changes: Record<string, unknown>) {
    keyValueStore.set(STORED_RIDER, JSON.stringify({ ...mockRider.get(), ...changes }));
  },
  forget: () => keyValueStore.remove(STORED_RIDER),
};
