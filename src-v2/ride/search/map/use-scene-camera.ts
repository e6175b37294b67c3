/*
 * Moves the camera so that the trip, or the walk at one or both ends, fits the part of the map
 * left free. A change of scene, focus or covering options plans a full run of steps through
 * `planAt` and `planFocus`; a move of the sheet plans in the same way but drops the haptic steps.
 * One runner plays all these plans. `framedAt` holds the stop last planned for, so that the
 * sheet's reaction doesn't frame it a second time.
 */
import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { useAnimatedReaction, useReducedMotion } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useAppSelector } from '@/app/store/hooks';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { hapticEffect } from '@/design/press/haptics';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { MapContext } from '@/maps/map-context';
import { createCameraRunner } from '@/maps/scene/camera-runner';
import type { MapFocus } from '../record/search-record';
import type { WalkScene } from '../walk/walk-scene';
import { selectMapFocus, selectWalkScene } from '../walk/walk-selectors';
import { selectOptionsCover } from '../walk/walk-view-slice';
import { toSnapIndex } from './estimates-sheet-stops';
import { FLY_MS, type FlyStep, type FocusStep, planFocusWalk } from './focus-plan';
import { bothLegsFrame, type Framing, legFrame, stageInsets, tripFrame } from './map-framing';

/** Room for the names above the pins at the route's ends. */
const CALLOUT_ROOM = { top: 30, side: 62 };

/**
 * Plans one flight that shows the whole trip. The ends' origins join the route's points, since a
 * walk can begin away from the route. When `tripFrame` finds no frame, the plan is empty; with
 * reduced motion the flight takes 0 ms.
 */
function planTrip({ route, ends }: WalkScene, { stage, nativeInsets }: Framing, reduceMotion: boolean) {
  const { top, left, right, bottom } = stage.insets;
  const { side } = CALLOUT_ROOM;
  // Names stand above the pins, so top and sides grow and the bottom stays as it is: a left inset
  // of 16 becomes 78.
  const insets = { top: top + CALLOUT_ROOM.top, left: left + side, right: right + side, bottom };
  const points = [...route, ...ends.map(({ origin }) => origin)];
  const target = tripFrame(points, { stage: { ...stage, insets }, nativeInsets });
  return target ? [{ kind: 'fly', target, durationMs: reduceMotion ? 0 : FLY_MS, rest: [] } as const] : [];
}

/**
 * A focus on one side keeps the end of that side, and 'both' keeps them all. An end without a
 * frame of its own gets no leg, but still counts for the frame of both.
 */
function planFocus(scene: WalkScene, focus: MapFocus, framing: Framing, reduceMotion: boolean): FocusStep[] {
  if (focus === 'trip') return planTrip(scene, framing, reduceMotion);
  const ends = scene.ends.filter(({ side }) => focus === 'both' || side === focus);
  const legs = ends.flatMap(end => {
    const target = legFrame(end, framing);
    return target ? [{ target, end }] : [];
  });
  const pace = scene.mode === 'applied' ? 'applied' : 'preview';
  return planFocusWalk({ legs, both: bothLegsFrame(ends, framing), pace, reduceMotion });
}

/** Keeps the trip, or the walk in focus, in the part of the map that the sheets leave free. */
export function useSceneCamera() {
  const { mapRef } = use(MapContext);
  const windowSize = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const { sheetAnimatedIndex } = useAnimatedContextValues();
  const scene = useAppSelector(selectWalkScene);
  const focus = useAppSelector(selectMapFocus);
  const coverHeight = useAppSelector(selectOptionsCover)?.height;
  const reduceMotion = useReducedMotion();

  // The initialiser keeps one runner across renders, so a new plan and the cleanup reach the steps
  // still under way. The map is looked up when a step plays, not when it is planned.
  const [runner] = useState(() =>
    createCameraRunner<FlyStep>({
      onFly: ({ target: { center, zoom }, durationMs: duration }) =>
        mapRef.current?.animateCamera({ ...center, zoom, duration }),
      onHaptic: () => hapticEffect('selection'),
    }),
  );
  /** The stop of the sheet for which the map is framed. */
  const framedAt = useRef<number>(undefined);

  const planAt = (snap: number): FocusStep[] => {
    const { current: map } = mapRef;
    // The window's size stands in while there is no map to ask.
    const { width, height } = map?.getSize() ?? windowSize;
    const insets = stageInsets(toSnapIndex(snap), { width, height }, top, coverHeight);
    // Noted even when nothing can be planned. After a stop without a free stage, going back to the
    // earlier stop therefore frames it again.
    framedAt.current = snap;
    if (!map || !insets) return [];
    const framing = { stage: { width, height, insets }, nativeInsets: map.getStaticPadding() };
    return planFocus(scene, focus, framing, reduceMotion);
  };

  // Sees the latest scene, focus and window, so the effect that calls it can depend on compared
  // text and not on objects that are made anew.
  const frameAnew = useEffectEvent(() => runner.run(planAt(Math.round(sheetAnimatedIndex.get()))));
  // Compared as text, since each answer makes new objects. The same values must not move the map again.
  const framed = JSON.stringify(
    focus === 'trip' ? [scene.route.length, scene.route[0], scene.route.at(-1)] : [scene.mode, scene.ends],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: these tell when the camera has to move
  useEffect(() => frameAnew(), [framed, focus, coverHeight]);
  // React calls the cleanup as a bare function, so `cancel` has to work without `this`.
  useEffect(() => runner.cancel, [runner]);

  const followSheet = (snap: number) => {
    // While the options cover the map, moves of the sheet don't count. When the cover goes,
    // `coverHeight` changes and the effect above frames anew.
    if (snap === framedAt.current || coverHeight !== undefined) return;
    runner.run(planAt(snap).filter(({ kind }) => kind !== 'haptic'));
  };
  useAnimatedReaction(
    () => Math.round(sheetAnimatedIndex.get()),
    (snap, before) => {
      if (snap !== before) scheduleOnRN(followSheet, snap);
    },
  );
}
