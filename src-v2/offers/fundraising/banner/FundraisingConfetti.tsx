import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Confetti } from '@/design/animations/Confetti';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';

/** An animation that ends sooner hasn't been seen. */
const SHORTEST_MS = 300;

/** Celebrates once, over its container. The app's own paper stands in for an animation that can't be had. */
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
