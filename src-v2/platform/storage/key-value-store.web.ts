import { createMMKV } from 'react-native-mmkv';
import { forgivingStore } from './forgiving-store';

/** A page has no place for a key that its own scripts could not read, so nothing is encrypted. */
export const keyValueStore = forgivingStore(createMMKV());
