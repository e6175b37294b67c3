import { useEffect, useEffectEvent, useReducer, useRef, useState } from 'react';
import { quietly } from '@/app/async/quietly';
import { useIsMounted } from '@/app/async/use-is-mounted';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { startRecording, stopRecording } from '@/app/audio/audio';
import { requestMicrophonePermission } from '@/app/permissions/microphone-permission';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { fileStore } from '@/platform/files/file-store';
import { showToast } from '../toast/show-toast';
import { idleRecorder, recorderStep } from './recorder-step';
import { useOnLeave } from './use-on-leave';
import { useSound } from './use-sound';
import { voiceTexts } from './voice-texts';

const TICK_MS = 250;

interface RecorderOptions {
  /** Seconds after which a recording stops by itself. */
  timeLimit?: number;
  /**
   * Keeps recordings on the device, each under a name of its own. Otherwise a recording is deleted on a
   * reset or when its screen closes.
   */
  keepsFiles?: boolean;
  extension?: string;
}

/** Records the rider's voice and plays it back. It asks for the microphone itself. */
export function useAudioRecorder(prefix: string, options: RecorderOptions = {}) {
  const { timeLimit = Number.POSITIVE_INFINITY, keepsFiles = false, extension = 'mp3' } = options;
  const [{ audioState, time, file }, send] = useReducer(recorderStep, idleRecorder);
  const [hasNoMicrophone, setHasNoMicrophone] = useState(false);
  const { isRunning: isBusy, run } = useOneAtATime();
  const isMounted = useIsMounted();
  const holdsMicrophone = useRef(false);
  const isRecording = audioState === 'recording';
  const passingName = `${prefix}.${extension}`;

  const preview = useSound(file ? [file.uri] : [], {
    onPlay: () => send({ type: 'played' }),
    onPause: () => send({ type: 'paused' }),
    onTime: seconds => send({ type: 'ticked', seconds }),
  });

  const releaseMicrophone = async () => {
    if (!holdsMicrophone.current) return undefined;
    holdsMicrophone.current = false;
    return stopRecording();
  };
  const remove = (fileName: string) =>
    quietly('A recording was not deleted:', () => fileStore.remove(fileName));
  /** What is still being recorded goes in any case. */
  const discard = async () => {
    const unfinished = await releaseMicrophone();
    const fileName = keepsFiles ? unfinished?.fileName : passingName;
    if (fileName) await remove(fileName);
  };

  const start = async () => {
    const isAllowed = await requestMicrophonePermission();
    if (!isMounted()) return;
    const fileName = keepsFiles ? `${prefix}-${Date.now()}.${extension}` : passingName;
    holdsMicrophone.current = isAllowed && !!(await startRecording(fileName));
    setHasNoMicrophone(!holdsMicrophone.current);
    if (!isMounted()) await discard();
    else if (holdsMicrophone.current) send({ type: 'started' });
  };
  const stop = () =>
    run(async () => {
      const recorded = await releaseMicrophone();
      if (!isMounted()) return void (recorded && (await remove(recorded.fileName)));
      send({ type: 'stopped', file: recorded });
      if (!recorded) showToast(voiceTexts.NothingWasRecorded, { tone: 'danger' });
    });
  const reset = () => {
    send({ type: 'reset' });
    run(discard);
  };

  const onTick = useEffectEvent((seconds: number) => {
    send({ type: 'ticked', seconds: Math.min(seconds, timeLimit) });
    if (seconds >= timeLimit) stop();
  });
  useEffect(() => {
    if (!isRecording) return undefined;
    const startedAt = Date.now();
    const ticker = setInterval(() => onTick((Date.now() - startedAt) / 1000), TICK_MS);
    return () => clearInterval(ticker);
  }, [isRecording]);

  const cleanUp = useEffectEvent(discard);
  useEffect(() => {
    // Deletes a recording that was left behind when the app was closed.
    void cleanUp();
    return () => {
      void cleanUp();
    };
  }, []);
  const stopUnseen = () => {
    if (isRecording) stop();
  };
  useOnLeave(stopUnseen);
  // Otherwise it would go on by itself when the rider is back, or behind another browser tab.
  useAppStateChange({ onBackground: stopUnseen });

  return {
    audioState,
    time,
    file,
    filePath: file?.uri ?? '',
    isRecording,
    isPlaying: audioState === 'playing',
    hasRecording: !!file,
    /** The microphone is being opened or closed. */
    isBusy,
    /** The last try found the microphone refused, missing or taken. */
    hasNoMicrophone,
    startRecording: () => run(start),
    stopRecording: stop,
    playRecording: preview.play,
    pausePlayback: preview.pause,
    resetRecording: reset,
  };
}

export type AudioRecorder = ReturnType<typeof useAudioRecorder>;
