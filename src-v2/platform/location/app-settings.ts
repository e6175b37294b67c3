import { Linking } from 'react-native';

/** Opens the phone's settings of this app, where refused permissions can be granted. */
export const openAppSettings = (): Promise<void> => Linking.openSettings();

export const canOpenAppSettings: boolean = true;
