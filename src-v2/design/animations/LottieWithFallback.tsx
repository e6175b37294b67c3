import type LottieView from 'lottie-react-native';
import type { LottieViewProps } from 'lottie-react-native';
import { type ReactNode, type Ref, useEffect, useState } from 'react';
import { View } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { lazyPart } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { Confetti } from './Confetti';
import { LoadingDots } from './LoadingDots';
import { type AnimationSource, resolveLottieSource } from './resolve-animation';

const SeenAnimation = lazyPart<LottieViewProps & { ref?: Ref<LottieView> }>(
  async () => (await import('./SeenAnimation')).SeenAnimation,
);

const HelloDrive = lazyPart(async () => (await import('./HelloDrive')).HelloDrive);
const PulsingDot = lazyPart(async () => (await import('./PulsingDot')).PulsingDot);
const ScanBusCode = lazyPart(async () => (await import('./ScanBusCode')).ScanBusCode);

/** Animations that the app draws itself, by the names that screens use for them. */
const drawnAnimations: Readonly<Record<string, (onFinish: () => void) => ReactNode>> = {
  confetti: () => <Confetti />,
  zv_ic_loading_dots_white_lottie: () => <LoadingDots />,
  zv_ic_hi_lottie2: onFinish => <HelloDrive onFinish={onFinish} />,
  'live-track-blinkers': () => <PulsingDot />,
  scan: () => <ScanBusCode />,
};

interface LottieWithFallbackProps extends Omit<LottieViewProps, 'source'> {
  /** An asset's name or an address. */
  name?: string;
  source?: LottieViewProps['source'];
  /** Shown until the animation is there, and when it can't be had. */
  fallback?: ReactNode;
  lottieRef?: Ref<LottieView>;
}

/** An animation by its name. */
export function LottieWithFallback({
  name,
  source,
  fallback = null,
  lottieRef,
  ...rest
}: LottieWithFallbackProps) {
  const appName = useAppSelector(state => state.session.appName);
  const [resolved, setResolved] = useState<AnimationSource>();

  const [failed, setFailed] = useState<unknown>();
  const isCalm = useReducedMotion();

  useEffect(() => {
    if (!name || name in drawnAnimations) return;
    let isWanted = true;
    void resolveLottieSource(name, appName).then(answer => {
      if (isWanted) setResolved(answer);
    });
    return () => {
      isWanted = false;
    };
  }, [name, appName]);

  const drawn = name === undefined ? undefined : drawnAnimations[name];
  if (drawn) return <View style={rest.style}>{drawn(() => rest.onAnimationFinish?.(false))}</View>;
  const shown = name ? resolved : source;
  if (!shown || shown === failed) return fallback;
  return (
    <SeenAnimation
      whileLoading={fallback}
      {...rest}
      {...(isCalm && { loop: false })}
      key={name}
      ref={lottieRef}
      source={shown}
      onAnimationFailure={error => {
        setFailed(shown);
        rest.onAnimationFailure?.(error);
      }}
      enableSafeModeAndroid
    />
  );
}
