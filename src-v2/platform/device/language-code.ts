import { getLocales } from 'expo-localization';

/** The language that the device is set to, such as "hi". */
export const getDeviceLanguageCode = (): string | undefined => getLocales()[0]?.languageCode?.toLowerCase();
