import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Confetti } from '@/design/animations/Confetti';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';

/** An end that is reported sooner doesn't count, since nobody can have seen the animation. */
const SHORTEST_MS = 300;

/** Celebrates once, over its container. If the animation can't be loaded, the app draws confetti itself. */
export function FundraisingConfetti({ onFinish }: { onFinish?: () => void }) {
  const [startedAt] = useState(() => Date.now());
  const finish = (isCancelled: boolean) => {
    if (!isCancelled && Date.now() - startedAt >= SHORTEST_MS) onFinish?.();
  };
  return (
    <View aria-hidden pointerEvents="none" style={StyleSheet.absoluteFill}>
      <LottieWithFallback
        name="fundraising_confetti"
        autoPlay
        loop={false}
        resizeMode="cover"
        onAnimationFinish={finish}
        fallback={<Confetti height={180} onFinish={onFinish} />}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}
