import { createContext, type PropsWithChildren, use, useEffect, useSyncExternalStore } from 'react';
import { whenFirstContentFrameDrawn } from '@/app/launch/first-frame';
import { useAppSelector } from '@/app/store/hooks';
import { componentConfigs } from './raw-config';
import { hasStoredUiConfig, loadUiConfig, rawConfigStore } from './raw-config-store';
import { type ResolvedConfig, resolveConfig } from './resolve-config';

/** Gives the looks of the running edition by section. Each change of them makes a new client. */
export interface ConfigClient {
  get<Name extends keyof ResolvedConfig>(section: Name): ResolvedConfig[Name];
}

const clientOf = (resolved: ResolvedConfig): ConfigClient => ({ get: section => resolved[section] });

const ConfigContext = createContext<ConfigClient | undefined>(undefined);

/**
 * Keeps theme colours and the like in step with the edition, the city, the
 * theme and what has been downloaded.
 */
export function ConfigProvider({ children }: PropsWithChildren) {
  const raw = useSyncExternalStore(rawConfigStore.subscribe, rawConfigStore.current, rawConfigStore.current);
  const city = useAppSelector(state => state.session.operatingCity);
  const theme = useAppSelector(state => (state.session.theme === 'dark' ? 'dark' : 'light'));
  const appName = useAppSelector(state => state.session.appName);
  const client = clientOf(resolveConfig(raw, city, theme, appName));

  useEffect(() => {
    // Stored looks are loaded at once, so that the rider sees them from the start. Without any, loading can
    // wait until the first content is drawn.
    if (hasStoredUiConfig()) void loadUiConfig();
    else whenFirstContentFrameDrawn(() => void loadUiConfig());
  }, []);

  return <ConfigContext value={client}>{children}</ConfigContext>;
}

export function useConfigContext(): ConfigClient {
  const client = use(ConfigContext);
  if (client) return client;
  throw new Error(
    'useConfigContext: `ConfigContext` is undefined. Seems you forgot to wrap component within the ConfigProvider',
  );
}

/** What the home screen shows in the city's component mode. A mode that isn't known shows all. */
export function getCityComponentConfig(client: ConfigClient) {
  const modes: Partial<Record<string, typeof componentConfigs.default>> = client.get('componentConfig');
  return modes[client.get('cityComponentMode')] ?? componentConfigs.default;
}
