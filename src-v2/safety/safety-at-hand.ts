import { navigate } from '@/app/routes/navigate';
import { findScreen } from '@/app/routes/screen-registry';
import { isSearchInFront } from '@/app/session/driver-search';
import { selectBottomSheetStage, selectLocationSharingContext } from '@/app/session/session-selectors';
import type { AppState } from '@/app/store/store';
import { selectPresentRides } from '@/booking/rides';
import { selectTabs } from '@/config/selectors';
import { keepAtHand } from '@/design/at-hand/AtHand';
import { microphoneIcon } from '@/design/voice/voice-icons';
import { endRecording } from './recording/end-recording';
import { recordingTexts } from './recording/recording-texts';
import { selectIsRecording } from './recording/safety-recorder';
import { safetyTexts } from './safety-texts';
import { sharingTitle } from './sharing/position-news';
import { selectOpenReports } from './sos/reports-slice';
import { stopSiren } from './sos/siren';
import { openSosScreen } from './sos/sos-screen';
import {
  getSirenPlaying,
  selectIsSafeUnheard,
  selectIsSosRunning,
  selectSosId,
  selectSosStage,
} from './sos/sos-slice';
import { toolIcons } from './tool-icons';

// What a frightened rider has turned on can be seen and ended on every screen.

const isAtTools = (front: string) => ['safetyTools', 'safetyTab_homeScreen', 'safetyCentre'].includes(front);

/** Whether a ride is put together or looked for in front: on home beyond its first stage, or a screen over it. */
export const isRidePutTogether = (state: AppState, front: string) =>
  front === 'homeTab_homeScreen'
    ? selectBottomSheetStage(state) !== 'Home'
    : findScreen(front)?.givesWayTo === 'all';

/** Whether no tab leads from there to the safety tools. Only home's first stage has tabs. */
const isHomeWithoutTab = (state: AppState, front: string) =>
  isRidePutTogether(state, front) ||
  (front === 'homeTab_homeScreen' && !selectTabs(state).includes('SafetyTab'));

keepAtHand({
  id: 'sos',
  icon: 'shield',
  textKey(state) {
    if (selectIsSafeUnheard(state)) return safetyTexts.SosInDoubt;
    return selectSosId(state) ? safetyTexts.SosIsActive : safetyTexts.SosNotSentYet;
  },
  tone: 'danger',
  isOutOfReach: (state, front) =>
    (selectIsSosRunning(state) || selectSosStage(state) === 'Activating') && !isAtTools(front),
  open: openSosScreen,
});

keepAtHand({
  id: 'siren',
  icon: toolIcons.volumeOff,
  textKey: safetyTexts.StopSiren,
  tone: 'danger',
  isOutOfReach: (state, front) => getSirenPlaying(state) && !isAtTools(front),
  open: stopSiren,
});

keepAtHand({
  id: 'recording',
  icon: microphoneIcon,
  textKey: recordingTexts.SafetyRecordingStop,
  tone: 'danger',
  isOutOfReach: (state, front) => selectIsRecording(state) && !isAtTools(front),
  open: endRecording,
});

// Friends go on worrying until the rider says that they are safe, and who is home again
// hardly opens the safety tools.
keepAtHand({
  id: 'alerted',
  icon: 'shield',
  textKey: safetyTexts.MarkMeSafe,
  tone: 'success',
  isOutOfReach: (state, front) =>
    front === 'homeTab_homeScreen' && !selectIsSosRunning(state) && selectOpenReports(state).length > 0,
  open: () => navigate('safetyTools', {}),
});

// A ride's screen leads to the safety tools, which show it. Home does only where it has a tab for them.
keepAtHand({
  id: 'sharing',
  icon: 'pin',
  textKey: sharingTitle,
  tone: 'success',
  isOutOfReach(state, front) {
    const sharing = selectLocationSharingContext(state);
    return isHomeWithoutTab(state, front) && !!sharing && !sharing.sosOrigin;
  },
  open: () => navigate('liveLocationSharing'),
});

// While a driver is looked for there are no tabs, and the rider may stand alone in the street; so may one
// whom a driver has just let out.
keepAtHand({
  id: 'safety',
  icon: 'shield',
  textKey: 'SafetyTab',
  tone: 'inverse',
  isOutOfReach: (state, front) =>
    selectSosStage(state) === 'DeActivated' &&
    (isSearchInFront(state, front) ||
      (isHomeWithoutTab(state, front) && selectPresentRides(state).length > 0)),
  open: () => navigate('safetyTools', {}),
});
