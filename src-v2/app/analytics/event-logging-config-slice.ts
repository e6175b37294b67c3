/*
 * Keeps the rules that decide which analytics services receive an event, and answers that question
 * for a given event name. A loaded configuration replaces the whole state; until then, and after a
 * reset, the defaults apply. The lookup takes the state as an argument and reads both the
 * configuration and the separate list of raw events from it.
 */
import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '../store/store';
import type { LogInterface } from './sinks';

interface EventLoggingConfig {
  availableInterfaces: readonly LogInterface[];
  /** Services that don't get an event, by its name. */
  exclusionConfig: Record<string, readonly LogInterface[]>;
  /** Who gets the events while no service is available. */
  fallbackInterfaces: readonly LogInterface[];
  /** Events that every service gets, whatever is excluded. */
  rawEvents: readonly string[];
  isValid?: boolean;
}

export const DEFAULT_EVENT_LOGGING_CONFIG: EventLoggingConfig = {
  availableInterfaces: ['CleverTap', 'Firebase', 'Meta', 'Clarity', 'VelkaRombu'],
  exclusionConfig: {},
  fallbackInterfaces: ['Firebase'],
  rawEvents: [],
};

const notLoaded = {
  /** The app monitor's own configuration. */
  config: null as Record<string, unknown> | null,
  eventLoggingConfig: { ...DEFAULT_EVENT_LOGGING_CONFIG, isValid: false } as EventLoggingConfig,
  rawEvents: [] as readonly string[],
  lastUpdated: null as number | null,
  isLoaded: false,
};
type Loaded = Pick<typeof notLoaded, 'config' | 'eventLoggingConfig'>;

/** Which services get which events. */
const appMonitorConfigSlice = createSlice({
  name: 'appMonitorConfig',
  initialState: notLoaded,
  reducers: {
    setAppMonitorConfig: {
      // The clock is read here because a reducer has to be pure.
      prepare: (loaded: Loaded) => ({ payload: { ...loaded, lastUpdated: Date.now() } }),
      // The previous state is dropped, not merged. The raw events are copied to the top level,
      // where the lookup reads them; a configuration that comes without the list counts as having
      // none.
      reducer: (_, { payload }: PayloadAction<Loaded & { lastUpdated: number }>) => ({
        ...payload,
        rawEvents: payload.eventLoggingConfig.rawEvents ?? [],
        isLoaded: true,
      }),
    },
    resetAppMonitorConfig: () => notLoaded,
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof appMonitorConfigSlice> {}
}
addSlice(appMonitorConfigSlice, { keptByLogout: 'all' });

export const { setAppMonitorConfig, resetAppMonitorConfig } = appMonitorConfigSlice.actions;
const selectEventLoggingConfig = (state: AppState) => state.appMonitorConfig.eventLoggingConfig;
const selectRawEvents = (state: AppState) => state.appMonitorConfig.rawEvents;

/**
 * The order of the checks matters: the fallback comes before everything else, and raw events skip
 * the exclusions. With Firebase and Meta available and Meta excluded for USER_LOGIN, that event
 * goes to Firebase alone. If the exclusions remove every service, the result is empty; the
 * fallback doesn't step in.
 */
export function getActiveInterfacesForEvent(state: AppState, name: string): readonly LogInterface[] {
  const { availableInterfaces, exclusionConfig, fallbackInterfaces } = selectEventLoggingConfig(state);
  if (availableInterfaces.length === 0) return fallbackInterfaces;
  if (selectRawEvents(state).includes(name)) return availableInterfaces;
  const excluded = exclusionConfig[name] ?? [];
  return availableInterfaces.filter(service => !excluded.includes(service));
}
