import LottieView, { type LottieViewProps } from 'lottie-react-native';
import type { Ref } from 'react';

type Source = LottieViewProps['source'];

/** Gives a JSON file on the device by its bare path: the package would ask the network for an address. */
function playable(source: Source): Source {
  if (typeof source !== 'object' || !('uri' in source)) return source;
  const [, path] = /^file:\/\/(.+\.json)$/.exec(source.uri) ?? [];
  return path ? { uri: decodeURIComponent(path) } : source;
}

/** Plays animation files. */
export const AnimationPlayer = ({ source, ...rest }: LottieViewProps & { ref?: Ref<LottieView> }) => (
  <LottieView {...rest} source={playable(source)} />
);
