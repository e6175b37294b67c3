import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { quietly } from '@/app/async/quietly';
import { startRecording, stopRecording } from '@/app/audio/audio';
import { SAFETY_RECORDING } from '@/app/files/delete-rider-files';
import { logger } from '@/app/log/logger';
import { requestMicrophonePermission } from '@/app/permissions/microphone-permission';
import { sessionEnded } from '@/app/rider/auth-slice';
import { selectUserId } from '@/app/rider/user-selectors';
import { selectIsInUse } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem, getJsonItem, setJsonItem } from '@/app/storage/storage';
import { onAction } from '@/app/store/device-writes';
import { type AppState, addSlice, dispatch, purge, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { showToast } from '@/design/toast/show-toast';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { fileStore } from '@/platform/files/file-store';
import { sosRideOf } from '../sos/sos-ride';
import { type SosRide, selectIsSosRunning, sosActions } from '../sos/sos-slice';
import { recordingTexts } from './recording-texts';

// The one recorder of all safety screens. It goes on while they change, also on a locked phone, and its
// recording stays until sent or discarded.

/** Keeps the file within what an upload takes. */
const LONGEST_SECONDS = 15 * 60;
/**
 * An unsent recording is offered again for so long after the rider hears of its end: it
 * may belong to the same incident.
 */
const KEPT_FOR_MS = 60 * 60_000;

interface RecorderState {
  status: 'none' | 'starting' | 'recording' | 'stopping' | 'Uploading' | 'Failed';
  /** By the server's clock: the phone's may be put right before the recording is sent. */
  startedAt: number;
  /** The finished recording, in the documents folder. */
  fileName?: string;
  seconds: number;
  /** Where it can be read during this run of the app. */
  uri?: string;
  /** When the rider was back after it had ended behind a locked phone. */
  heardAt?: number | 'notYet';
  /** The ride in which it was made. It can be sent for that one when the rider has left it, too. */
  rideId?: string;
  /** It was made before the rider was safe again. */
  isPast?: boolean;
}

const recorderSlice = createSlice({
  name: 'safetyRecorder',
  initialState: { status: 'none', startedAt: 0, seconds: 0 } as RecorderState,
  reducers: {
    changed: (state, { payload }: PayloadAction<Partial<RecorderState>>) => ({ ...state, ...payload }),
  },
  extraReducers: builder =>
    builder.addCase(sosActions.sosEnded, state => {
      state.isPast = true;
    }),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof recorderSlice> {}
}
addSlice(recorderSlice, {
  saved: { version: 1, fields: ['fileName', 'seconds', 'startedAt', 'heardAt', 'rideId', 'isPast'] },
  vital: 'all',
});

export const selectRecorder = (state: AppState) => state.safetyRecorder;
export const selectIsRecording = (state: AppState) => selectRecorder(state).status === 'recording';
/** What a recording is sent for: the ride in which it was made, else the one on screen. */
export const selectRecordedRideId = (state: AppState, onScreen: SosRide) =>
  selectRecorder(state).rideId ?? onScreen.rideId;
export const changeRecorder = (changes: Partial<RecorderState>) =>
  void dispatch(recorderSlice.actions.changed(changes));
const recorder = () => selectRecorder(store.getState());

const deleteSafetyRecordings = () =>
  quietly('Safety recordings were not deleted:', async () => {
    for (const name of await fileStore.list(''))
      if (name.startsWith(SAFETY_RECORDING)) await fileStore.remove(name);
  });

function fail(reason: DefinedTextKey) {
  changeRecorder({ status: 'none' });
  showToast(reason, { tone: 'danger', durationMs: 5000 });
  return false;
}

type Left = Pick<RecorderState, 'fileName' | 'seconds' | 'startedAt' | 'rideId'> & { riderId?: string };

/** Keeps the recording of a rider whose session the backend has ended, also one that is still running. */
async function leaveRecording() {
  const state = store.getState();
  const { status, fileName, seconds, startedAt, rideId } = recorder();
  if (status !== 'recording' && !fileName) return;
  const left: Left = { riderId: selectUserId(state), fileName, seconds, startedAt, rideId };
  setJsonItem('LEFT_RECORDING', left);
  if (status !== 'recording') return;
  const file = await stopRecording();
  const length = Math.round(file?.seconds ?? (serverNow() - startedAt) / 1000);
  setJsonItem('LEFT_RECORDING', { ...left, fileName: file?.fileName, seconds: length });
}

/** Gives it back to the same rider. */
function takeUpLeftRecording() {
  const left = getJsonItem<Left | null>('LEFT_RECORDING', null);
  if (!left) return;
  deleteItem('LEFT_RECORDING');
  const { riderId, ...recording } = left;
  if (riderId === selectUserId(store.getState()) && !recorder().fileName) changeRecorder(recording);
}

let hasSessionEnded = false;
onAction(sessionEnded, () => {
  hasSessionEnded = true;
  void leaveRecording();
});
onAction(purge, () => {
  if (!hasSessionEnded) deleteItem('LEFT_RECORDING');
  // Nothing would show any more that the microphone is on.
  if (!hasSessionEnded && selectIsRecording(store.getState()))
    void stopRecording().then(deleteSafetyRecordings);
  hasSessionEnded = false;
});

onAction(sessionActions.setAppState, ({ payload }) => {
  if (payload === 'active' && recorder().heardAt === 'notYet') changeRecorder({ heardAt: serverNow() });
});

const isOld = ({ startedAt, seconds, heardAt }: Pick<RecorderState, 'startedAt' | 'seconds' | 'heardAt'>) =>
  heardAt !== 'notYet' && serverNow() - (heardAt ?? startedAt + seconds * 1000) > KEPT_FOR_MS;
const isAtRest = ({ status }: RecorderState) => status === 'none' || status === 'Failed';

/** Whether the kept recording is outdated: it is old, or another alarm has been raised since. */
const isOutdated = (state: RecorderState) =>
  isAtRest(state) && (isOld(state) || (!!state.isPast && selectIsSosRunning(store.getState())));

/** Deletes what is no longer offered, also to a rider whose session has ended. */
export async function deleteOldRecordings() {
  const left = getJsonItem<Left | null>('LEFT_RECORDING', null);
  if (!isAtRest(recorder()) || !isOld(recorder()) || (left && !isOld(left))) return;
  deleteItem('LEFT_RECORDING');
  await discardRecording();
}

/**
 * Brings back the recording that is kept, or starts a new one. Returns false when there is none to show.
 * `onEnd` ends one that has reached its longest, or gives way to another recording.
 */
export async function openRecorder(onEnd: () => Promise<void>): Promise<boolean> {
  takeUpLeftRecording();
  if (isOutdated(recorder())) changeRecorder({ status: 'none', fileName: undefined, uri: undefined });
  const { status, fileName, uri } = recorder();
  if (status !== 'none' || uri) return true;
  changeRecorder({ status: 'starting' });
  const kept = fileName && (await quietly('The recording was not found:', () => fileStore.uriOf(fileName)));
  if (kept) {
    changeRecorder({ status: 'none', uri: kept });
    return true;
  }
  if (!(await requestMicrophonePermission())) {
    logger.error('Microphone permission not granted');
    return fail(recordingTexts.SafetyMicrophoneRefused);
  }
  await deleteSafetyRecordings();
  const started = await startRecording(`${SAFETY_RECORDING}-${Date.now()}.m4a`, {
    goesOnBehind: true,
    longest: LONGEST_SECONDS,
    onEnd,
  });
  if (!started) return fail(recordingTexts.SafetyRecordingFailed);
  if (started.pausesBehind) showToast(recordingTexts.SafetyRecordingPauses, { durationMs: 5000 });
  const isStillWanted = recorder().status === 'starting';
  const { rideId } = sosRideOf(store.getState());
  const begun = { startedAt: serverNow(), rideId, fileName: undefined, isPast: false, heardAt: undefined };
  changeRecorder({ status: 'recording', ...begun });
  if (!isStillWanted) await finishRecording().then(discardRecording);
  return isStillWanted;
}

/** Ends a running recording and keeps it. */
export async function finishRecording() {
  const { status, startedAt } = recorder();
  if (status === 'starting') changeRecorder({ status: 'none' });
  if (status !== 'recording') return;

  changeRecorder({ status: 'stopping', seconds: Math.round((serverNow() - startedAt) / 1000) });
  const file = await stopRecording();
  if (file) {
    const seconds = Math.round(file.seconds ?? recorder().seconds);
    const heardAt = selectIsInUse(store.getState()) ? undefined : 'notYet';
    changeRecorder({ status: 'none', fileName: file.fileName, uri: file.uri, seconds, heardAt });
  } else fail(recordingTexts.SafetyRecordingFailed);
}

export async function discardRecording() {
  changeRecorder({ status: 'none', fileName: undefined, uri: undefined, seconds: 0 });
  await deleteSafetyRecordings();
}
