import { DeviceEventEmitter } from 'react-native';
import { appMonitor, type MonitorEntry } from '@/app/log/app-monitor';
import { navigate } from '@/app/routes/navigate';
import type { AppName } from '@/app/session/app-names';
import type { LanguageName } from '@/app/session/languages';
import { sessionActions } from '@/app/session/session-slice';
import { getStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { chooseLanguage } from '@/profile/language/choose-language';
import { type GalleryPage, shownPage } from './gallery/shown-page';
import { automaticDrive } from './mock-backend/automatic-drive';
import { callFaults, type Fault } from './mock-backend/call-faults';
import { replaceDriver } from './mock-backend/ride/replaced-drivers';
import { scenarioEngine } from './mock-backend/scenario-engine';
import type { MockPhase, ScenarioName } from './mock-backend/scenarios';
import { type NetworkCondition, switches } from './mock-backend/switches';

const SEARCH = 'POST /rideSearch';
const SELECT = 'POST /estimate/:estimateId/select2';

/** What developers, the panel beside the phone and the browser journeys can turn. The page offers it as `riderDevtools`. */
export const devControls = {
  getState() {
    const { name, currentPhase } = scenarioEngine.getState();
    const { appName, operatingCity, userLanguage } = store.getState().session;
    return {
      ...switches.get(),
      scenario: name,
      phase: currentPhase,
      isNextSearchFailing: callFaults.next(SEARCH) !== undefined,
      isNextSelectExpired: callFaults.next(SELECT) !== undefined,
      eachCall: callFaults.each(),
      edition: appName,
      city: operatingCity,
      mockCity: getStringItem('mock_city') ?? '',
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
  /** The driver gives the ride back and another one is looked for; silently, the rider isn't told. */
  replaceDriver: (isSilent = false) => replaceDriver(isSilent),
  setDriving: (isDriving: boolean) => automaticDrive.set({ isDriving }),
  /** Rides take minutes instead of seconds. */
  setCalm: (isCalm: boolean) => automaticDrive.set({ isCalm }),
  setNobodyAnswers: (nobodyAnswers: boolean) => switches.update({ nobodyAnswers }),

  setNetwork: (network: NetworkCondition) => switches.update({ network }),
  failNextSearch: (isOn = true) => callFaults.failNext(SEARCH, isOn ? 'serverError' : undefined),
  expireNextSelect: (isOn = true) => callFaults.failNext(SELECT, isOn ? 'expired' : undefined),
  /** The calls made so far, by method and pattern, as `failNext` takes them. */
  calls: () => callFaults.calls(),
  failNext: (call: string, fault: Fault) => callFaults.failNext(call, fault),
  failEachOnce: (fault?: Fault) => callFaults.failEachOnce(fault),

  setEdition: (appName: AppName) => void dispatch(sessionActions.setAppName(appName)),
  /** Where the phone believes to be. The empty text is its real position. */
  setMockCity: async (city: string) => (await import('./screens/mock-position')).setMockPosition(city),
  /** Opens one of the developers' screens, for signed-in riders. */
  openScreen: (screen: 'mockCity' | 'chooseTheme') => navigate(screen),
  setLanguage: (language: LanguageName) => void chooseLanguage(language),
  remoteValue: (key: string) => remoteConfig.getText(key),
  /** False when the text is no JSON or doesn't fit; then nothing changes. */
  setRemoteValue: (key: string, json: string) => setRemoteValue(key, json),

  openGallery: (page: GalleryPage = 'texts') => shownPage.show(page),

  /** Plays what only a phone tells by itself: hostEvent('QuickActionTriggered', { type: 'bookRide' }). */
  hostEvent: (name: string, event?: unknown) => DeviceEventEmitter.emit(name, event),

  events: (): readonly MonitorEntry[] => appMonitor.history(),
  onEvent: (listener: (entry: MonitorEntry) => void) => appMonitor.subscribe(listener),
};

export type DevControls = typeof devControls;
