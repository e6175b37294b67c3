/*
 * Wraps the animation player so that an animation that plays by itself pauses while out of sight
 * and resumes afterwards.
 */
import type LottieView from 'lottie-react-native';
import type { LottieViewProps } from 'lottie-react-native';
import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { useIsVisible } from '@/app/session/use-is-visible';
import { AnimationPlayer } from '@/platform/animation/AnimationPlayer';

/** Plays an animation file, and holds it while the rider can't see it. */
export function SeenAnimation({ ref, ...props }: LottieViewProps & { ref?: Ref<LottieView> }) {
  const player = useRef<LottieView>(null);
  useImperativeHandle(ref, () => player.current as LottieView, []);
  // The hook stands before `&&`: after it, React would meet a different number of hooks whenever
  // `autoPlay` changed.
  const isHeld = !useIsVisible() && !!props.autoPlay;
  useEffect(() => {
    if (!isHeld) return;
    player.current?.pause();
    return () => player.current?.resume();
  }, [isHeld]);
  return <AnimationPlayer {...props} ref={player} />;
}
