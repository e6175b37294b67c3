import { appMonitor, type MonitorEntry } from '@/app/log/app-monitor';
import type { AppName } from '@/app/session/app-names';
import type { LanguageName } from '@/app/session/languages';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { initTranslation } from '@/i18n/load-translations';
import { automaticDrive } from './mock-backend/automatic-drive';
import { type NetworkCondition, networkSwitch } from './mock-backend/network-switch';
import { scenarioEngine } from './mock-backend/scenario-engine';
import type { MockPhase, ScenarioName } from './mock-backend/scenarios';

export interface DevState {
  scenario: ScenarioName;
  phase: MockPhase;
  isDriving: boolean;
  network: NetworkCondition;
  edition: AppName;
  city: string;
  language: LanguageName;
}

/** What developers, the panel beside the phone and the browser journeys can turn. The page offers it as `riderDevtools`. */
export const devControls = {
  getState(): DevState {
    const { name, currentPhase } = scenarioEngine.getState();
    const { appName, operatingCity, userLanguage } = store.getState().session;
    return {
      scenario: name,
      phase: currentPhase,
      isDriving: automaticDrive.isOn(),
      network: networkSwitch.get(),
      edition: appName,
      city: operatingCity,
      language: userLanguage,
    };
  },
  subscribe(listener: () => void) {
    const stops = [scenarioEngine.subscribe(listener), store.subscribe(listener)];
    return () => {
      for (const stop of stops) stop();
    };
  },

  setScenario: (name: ScenarioName) => scenarioEngine.setScenario(name),
  setPhase: (phase: MockPhase) => scenarioEngine.setState(phase),
  advance: () => scenarioEngine.advance(),
  setDriving: (isOn: boolean) => automaticDrive.set(isOn),
  setNetwork: (condition: NetworkCondition) => networkSwitch.set(condition),
  setEdition: (appName: AppName) => void dispatch(sessionActions.setAppName(appName)),
  setCity: (city: string) => void dispatch(sessionActions.setOperatingCity(city)),
  setLanguage(language: LanguageName) {
    dispatch(sessionActions.setUserLanguage(language));
    dispatch(sessionActions.setUserHasSetLanguage(true));
    void initTranslation(language);
  },

  events: (): readonly MonitorEntry[] => appMonitor.history(),
  onEvent: (listener: (entry: MonitorEntry) => void) => appMonitor.subscribe(listener),
};

export type DevControls = typeof devControls;
