import { nativeHost } from './native-host';

/** When the host started the app. Absent when it doesn't tell. */
export const getBootTimings = async (): Promise<unknown> => nativeHost.MainAppUtils?.getBootTimings?.();
