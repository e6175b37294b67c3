import { askAboutPerson, connect, identify } from './content-service';

export const GlimraChannels = ['sms', 'push', 'whatsapp', 'email'] as const;
export type GlimraChannel = (typeof GlimraChannels)[number];
export type ChannelOptIns = Partial<Record<GlimraChannel, boolean>>;

const knownOptIns = (given: Record<string, unknown> | null): ChannelOptIns =>
  Object.fromEntries(
    GlimraChannels.map(channel => [channel, given?.[channel]]).filter(
      ([, isOn]) => typeof isOn === 'boolean',
    ),
  );

function parseOptIns(text: string) {
  try {
    return knownOptIns(JSON.parse(text));
  } catch (error) {
    throw new Error(`invalid response: ${(error as Error).message}`);
  }
}

export const GlimraAPI = {
  initializeGlimra: connect,
  setPersonId: (personId: string) => identify(personId),
  glimraLogout: () => identify(undefined),

  setTags: (tags: Record<string, string>) => void askAboutPerson('tags', tags).catch(() => undefined),

  /** Rejects when the choice was not stored: a rider who opts out must not be told so in vain. */
  async setChannelOptIns(optIns: ChannelOptIns) {
    await askAboutPerson('channels', knownOptIns(optIns));
  },
  fetchChannelOptIns: (onSuccess: (optIns: ChannelOptIns) => void, onError: (error: string) => void) =>
    void askAboutPerson('channels')
      .then(parseOptIns)
      .then(onSuccess, (error: Error) => onError(error.message)),
};
