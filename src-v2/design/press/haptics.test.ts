/*
 * Checks which effect or vibration each call ends in, by noting them in one list in the order they
 * are played. The flag for device support makes the system effect reject, which sets off the
 * fallback.
 */
import { renderHook } from '@testing-library/react-native';
import { hapticEffect, useHaptic } from './haptics';

const mockPlayed: string[] = [];
let mockHasEffects = true;
jest.mock('@/platform/haptics/system-effect', () => ({
  async playSystemEffect(effect: string) {
    if (!mockHasEffects) throw new Error('unsupported');
    mockPlayed.push(effect);
  },
}));
jest.mock('expo-haptics', () => ({
  ...jest.requireActual('expo-haptics'),
  impactAsync: async (style: string) => void mockPlayed.push(`vibrates: ${style}`),
}));
/**
 * The effects are played without being awaited, so a zero timer lets their promises settle first.
 * Splicing empties the list for the next step.
 */
const played = async () => {
  await new Promise(resolve => setTimeout(resolve, 0));
  return mockPlayed.splice(0);
};

test('the device’s own effects are played, or a vibration where it has none', async () => {
  hapticEffect('selection');
  // Only hapticEffect turns a selection into a light impact; the hook plays the selection itself,
  // hence two different effects.
  renderHook(() => useHaptic()).result.current();
  expect(await played()).toEqual(['virtual-key', 'clock-tick']);

  hapticEffect('impactHeavy', { ignoreSystemSettings: true });
  expect(await played()).toEqual(['vibrates: heavy']);

  mockHasEffects = false;
  hapticEffect('impactMedium');
  hapticEffect('impactMedium', { enableVibrateFallback: false });
  expect(await played()).toEqual(['vibrates: medium']);
});
