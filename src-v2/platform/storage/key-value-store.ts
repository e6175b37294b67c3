/*
 * Opens the encrypted store once, on import, behind writes that never throw.
 */
import { openEncryptedStore } from './encrypted-store';
import { forgivingStore } from './forgiving-store';

export const keyValueStore = forgivingStore(openEncryptedStore());
