import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '../store/store';
import type { LogInterface } from './sinks';

interface EventLoggingConfig {
  availableInterfaces: readonly LogInterface[];
  /** Services that don't get an event, by its name. */
  exclusionConfig: Record<string, readonly LogInterface[]>;
}

export const DEFAULT_EVENT_LOGGING_CONFIG: EventLoggingConfig = {
  availableInterfaces: ['CleverTap', 'Firebase', 'Meta', 'Clarity', 'VelkaRombu'],
  exclusionConfig: {},
};

/** Which services get which events. */
const appMonitorConfigSlice = createSlice({
  name: 'appMonitorConfig',
  initialState: { eventLoggingConfig: DEFAULT_EVENT_LOGGING_CONFIG },
  reducers: {
    setAppMonitorConfig: (_, { payload }: PayloadAction<{ eventLoggingConfig: EventLoggingConfig }>) =>
      payload,
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof appMonitorConfigSlice> {}
}
addSlice(appMonitorConfigSlice);

export const { setAppMonitorConfig } = appMonitorConfigSlice.actions;

export function getActiveInterfacesForEvent(state: AppState, name: string): readonly LogInterface[] {
  const { availableInterfaces, exclusionConfig } = state.appMonitorConfig.eventLoggingConfig;
  const excluded = exclusionConfig[name] ?? [];
  return availableInterfaces.filter(service => !excluded.includes(service));
}
