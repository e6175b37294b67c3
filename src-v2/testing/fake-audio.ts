import { appState } from './fake-app-state';
import { phonePushes } from './fake-notifications';

// Stands in for the audio package: it plays and records nothing, and tells a test what it was asked to.

const granted = async () => ({ granted: true, canAskAgain: true });

class FakePlayer {
  loop = false;
  playing = false;
  private listener?: (status: object) => void;

  constructor(readonly source: unknown) {}

  addListener(_event: string, listener: (status: object) => void) {
    this.listener = listener;
    return { remove: () => (this.listener = undefined) };
  }
  play() {
    this.playing = true;
  }
  pause() {
    this.playing = false;
  }
  remove() {
    players.delete(this);
  }
  release() {}
  fail(error: string) {
    this.listener?.({ playing: false, currentTime: 0, didJustFinish: false, error });
  }
  finish() {
    this.playing = false;
    this.listener?.({ playing: false, currentTime: 0, didJustFinish: true });
  }
}

const players = new Set<FakePlayer>();

/** What sounds right now. `finish()` plays one to its end, `fail()` breaks it off. */
export const playingSounds = () => [...players].filter(player => player.playing);

let mode: { allowsBackgroundRecording?: boolean } = {};

type OnStatus = (status: { isFinished: boolean }) => void;

/**
 * As on Android: a recording pauses in the background, unless the audio mode allows it there. That mode needs
 * the permission for notifications.
 */
class FakeRecorder {
  uri = 'file:///cache/recording.m4a';
  private recorded = 0;
  private since?: number;
  private onStatus?: OnStatus;
  private readonly goesOnBehind = mode.allowsBackgroundRecording;
  private readonly watch = appState.addEventListener('change', state => {
    if (this.goesOnBehind || state === 'inactive') return;
    if (state === 'active') this.since ??= this.recorded ? Date.now() : undefined;
    else this.pause();
  });

  addListener(_event: string, listener: OnStatus) {
    this.onStatus = listener;
    return { remove: () => (this.onStatus = undefined) };
  }
  async prepareToRecordAsync() {
    if (this.goesOnBehind && phonePushes.permission !== 'granted')
      throw new Error('POST_NOTIFICATIONS permission has not been granted');
  }
  record({ forDuration }: { forDuration?: number } = {}) {
    this.since = Date.now();
    if (forDuration) setTimeout(() => this.end(), forDuration * 1000);
  }
  private pause() {
    if (this.since) this.recorded += Date.now() - this.since;
    this.since = undefined;
  }
  /** The limit, or "Stop" on the recorder's notice. */
  end() {
    if (!this.since) return;
    this.pause();
    this.onStatus?.({ isFinished: true });
  }
  /** Nothing can be read of what lasted less than a second. */
  async stop() {
    this.pause();
    const durationMillis = this.recorded;
    return { durationMillis, url: durationMillis < 1000 ? undefined : this.uri };
  }
  release() {
    this.watch.remove();
  }
}

export const expoAudio = {
  getRecordingPermissionsAsync: jest.fn(granted),
  requestRecordingPermissionsAsync: jest.fn(granted),
  async setAudioModeAsync(next: typeof mode) {
    mode = { ...next };
  },
  preload: async () => {},
  createAudioPlayer(source: unknown) {
    const player = new FakePlayer(source);
    players.add(player);
    return player;
  },
  RecordingPresets: { HIGH_QUALITY: {} },
  AudioModule: { AudioRecorder: FakeRecorder },
};
