/*
 * Keeps whether notifications play a sound, which counts as on until a choice is stored.
 */
import { keyValueStore } from '../storage/key-value-store';

const KEY = 'PLAY_NOTIFICATION_SOUND';

export const playsSound = () => keyValueStore.getBoolean(KEY) ?? true;
export const storeSoundChoice = (isOn: boolean) => keyValueStore.set(KEY, isOn);
