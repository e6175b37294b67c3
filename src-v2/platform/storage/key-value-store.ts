import { createMMKV } from 'react-native-mmkv';
import { forgivingStore } from './forgiving-store';

export const keyValueStore = forgivingStore(createMMKV());
