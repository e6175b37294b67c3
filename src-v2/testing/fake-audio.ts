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

export const expoAudio = {
  getRecordingPermissionsAsync: jest.fn(granted),
  requestRecordingPermissionsAsync: jest.fn(granted),
  setAudioModeAsync: async () => {},
  preload: async () => {},
  createAudioPlayer(source: unknown) {
    const player = new FakePlayer(source);
    players.add(player);
    return player;
  },
  RecordingPresets: { HIGH_QUALITY: {} },
  AudioModule: {
    AudioRecorder: class {
      uri = 'file:///cache/recording.m4a';
      prepareToRecordAsync = async () => {};
      record() {}
      stop = async () => {};
      release() {}
    },
  },
};
