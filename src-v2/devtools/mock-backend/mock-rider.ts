import { storedRecord } from './stored-record';

/** What the mock backend knows of the rider who signed in. */
export const mockRider = storedRecord<Record<string, unknown>>('rider', {
  id: 'mock-profile-001',
  gender: 'UNKNOWN',
  language: 'ENGLISH',
  maskedMobileNumber: '****5555',
  referralCode: 'TEST123',
  customerReferralCode: 'TEST123',
  hasCompletedSafetySetup: true,
});
