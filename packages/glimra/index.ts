// The package's entry: the app imports nothing else of it.
export { type ChannelOptIns, GlimraAPI, type GlimraChannel, GlimraChannels } from './glimra-api';
