import type { LottieViewProps } from 'lottie-react-native';
import lottie, { type AnimationItem } from 'lottie-web/build/player/lottie_light';
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';

type Source = LottieViewProps['source'];

interface Handle {
  play(): void;
  pause(): void;
  resume(): void;
  reset(): void;
}

function contentOf(source: Source) {
  if (typeof source === 'string') return { path: source };
  return 'uri' in source ? { path: source.uri } : { animationData: source };
}

/** Plays animation files. */
export function AnimationPlayer(props: LottieViewProps & { ref?: Ref<Handle> }) {
  const { source, style, ref, autoPlay = false, loop = true, speed = 1, resizeMode } = props;
  const place = useRef<View>(null);
  const player = useRef<AnimationItem>(undefined);
  const finish = useEffectEvent(() => props.onAnimationFinish?.(false));
  const fail = useEffectEvent(() => props.onAnimationFailure?.('The animation did not load'));

  useImperativeHandle(ref, () => ({
    play: () => player.current?.goToAndPlay(0, true),
    pause: () => player.current?.pause(),
    resume: () => player.current?.play(),
    reset: () => player.current?.goToAndStop(0, true),
  }));

  useEffect(() => {
    const animation = lottie.loadAnimation({
      container: place.current as unknown as Element,
      renderer: 'svg',
      loop,
      autoplay: autoPlay,
      rendererSettings: { preserveAspectRatio: `xMidYMid ${resizeMode === 'cover' ? 'slice' : 'meet'}` },
      ...contentOf(source),
    });
    animation.setSpeed(speed);
    animation.addEventListener('complete', finish);
    animation.addEventListener('data_failed', fail);
    player.current = animation;
    return () => animation.destroy();
  }, [source, loop, autoPlay, speed, resizeMode]);

  return <View ref={place} aria-hidden style={style} />;
}
