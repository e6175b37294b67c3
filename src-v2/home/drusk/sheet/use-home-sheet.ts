import { useEffect } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { type SharedValue, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { type MapMode, selectDruskHomeMapMode, setDruskHomeMapMode } from '../drusk-home-slice';
import { type Detents, detentFor, detentProgress, draggedProgress } from './detents';

/** In points. A shorter movement is a tap, and one further to the side scrolls a row of the content. */
const DOWN_AFTER = 12;
const UP_AFTER = 8;
const SIDEWAYS = 12;

const settling = { damping: 32, stiffness: 260, mass: 1, overshootClamping: true };

const setMode = (mode: MapMode) => void dispatch(setDruskHomeMapMode(mode));

interface HomeSheetOptions {
  height: number;
  detents: Detents;
  /** How far the content is scrolled. */
  scrollOffset: SharedValue<number>;
}

/** The transit home's sheet: its position, which a drag changes without a render, and its gesture. */
export function useHomeSheet({ height, detents, scrollOffset }: HomeSheetOptions) {
  const mode = useAppSelector(selectDruskHomeMapMode);
  const progress = useSharedValue(detentProgress(mode, detents));
  const heading = useSharedValue<MapMode>(mode);
  const isAllowed = useSharedValue(false);
  const isDragging = useSharedValue(false);
  const startProgress = useSharedValue(1);

  useEffect(() => {
    if (isDragging.get()) return;
    const target = detentProgress(mode, detents);
    const isOnItsWay = heading.get() === mode && Math.abs(progress.get() - target) > 0.001;
    heading.set(mode);
    if (!isOnItsWay || mode === 'header') progress.set(withSpring(target, settling));
  }, [mode, detents, progress, heading, isDragging]);

  const settle = (velocity: number) => {
    'worklet';
    isDragging.set(false);
    const next = detentFor(progress.get(), velocity, detents);
    heading.set(next);
    progress.set(withSpring(detentProgress(next, detents), { ...settling, velocity }));
    scheduleOnRN(setMode, next);
  };

  // On a phone the list would otherwise take every drag, also one that it has nothing to scroll for.
  const scroll = Gesture.Native();
  const drag = Gesture.Pan()
    .simultaneousWithExternalGesture(scroll)
    .activeOffsetY(mode === 'card' ? DOWN_AFTER : [-UP_AFTER, DOWN_AFTER])
    .failOffsetX([-SIDEWAYS, SIDEWAYS])
    .shouldCancelWhenOutside(false)
    .onBegin(() => {
      isAllowed.set(scrollOffset.get() <= 0);
      startProgress.set(progress.get());
    })
    .onStart(() => isDragging.set(isAllowed.get()))
    .onUpdate(({ translationY }) => {
      if (isAllowed.get()) progress.set(draggedProgress(startProgress.get(), translationY, height, detents));
    })
    .onEnd(({ velocityY }) => {
      if (isAllowed.get()) settle(-velocityY / height);
    })
    .onFinalize((_, isSuccess) => {
      if (!isSuccess && isDragging.get()) settle(0);
    });
  return { mode, progress, isDragging, drag, scroll };
}
