import type { LottieViewProps } from 'lottie-react-native';
import type { Ref } from 'react';
import { View } from 'react-native';

/** Browsers have no player for animation files yet: the animation's place stays empty. */
export const AnimationPlayer = ({ style }: LottieViewProps & { ref?: Ref<unknown> }) => (
  <View style={style} />
);
