/*
 * Lays the home content as a sheet over the map and moves it between two rests. One shared
 * progress drives it: 1 is raised, `detents.header` is lowered. Gestures change the progress,
 * which shifts the sheet, fades the lower content and tells the camera how far to follow. The mode
 * decides the rest: scrolling while it is raised, map controls while it is lowered. Code outside
 * can reset or scroll the sheet through two shared refs, which are filled while it is mounted.
 */
import { useEffect, useMemo } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { dispatch } from '@/app/store/store';
import { ScrollingPart } from '@/platform/pointer/ScrollingPart';
import { usePullAtTop } from '@/platform/pointer/use-pull-at-top';
import { RestrictionNotice } from '../../gate/RestrictionNotice';
import type { RestrictionType } from '../../gate/restriction-content';
import { WelcomeLottie } from '../../greeting/HomeGreeting';
import { useRoomAboveTabs } from '../../live-journey/room-above-tabs';
import { MapBandSlot } from '../band/MapBandSlot';
import { MapModeControls } from '../band/MapModeControls';
import { MapPullDownHint } from '../band/MapPullDownHint';
import { useIsGreetingPlaying } from '../band/pull-down-hint';
import { druskHomeResetRef, druskHomeScrollRef } from '../drusk-home-reset';
import { setDruskHomeMapMode } from '../drusk-home-slice';
import { HomeSections } from '../HomeSections';
import { HeroBanner } from '../header/HeroBanner';
import { HomeLocationHeader } from '../header/HomeLocationHeader';
import { useHasMapAd } from '../header/use-has-map-ad';
import { useHomeCamera } from '../map/use-home-camera';
import { CODE_BUTTON_RISE } from '../tab-bar-size';
import { contentOpacityAt, SHEET_CAP_RISE, sheetRestFor } from './detents';
import { HomeSheetSurface } from './HomeSheetSurface';
import {
  HEADER_BELOW_BAND,
  HEADER_BLOCK_HEIGHT,
  HERO_OVERLAP,
  MAP_AD_CONTENT_SHIFT,
  MAP_BAND_HEIGHT,
  SEARCH_BAR_OVERLAP,
  SEARCH_BELOW_AD_END,
} from './home-layout';
import { useHomeSheet } from './use-home-sheet';

/** Below the last card, where the button for bus codes rises above the tabs. */
const END_GAP = 40;

/**
 * The modes are named after what is left of the sheet or map: `header` is the lowered sheet with
 * the open map, `card` the raised sheet.
 */
const openMap = () => void dispatch(setDruskHomeMapMode('header'));
const closeMap = () => void dispatch(setDruskHomeMapMode('card'));

interface HomeSheetProps {
  /** The screen's, without the tab bar. */
  height: number;
  /**
   * When set, it disables the location header, shows a notice and puts the sections into their
   * restricted form.
   */
  restriction?: RestrictionType;
}

/** The sheet over the home map. Raised it scrolls; lowered it shows its search, and the map is free. */
export function HomeSheet({ height, restriction }: HomeSheetProps) {
  const isAdDue = useHasMapAd();
  // An ad that is due is left out on a screen too short to hold the search below it. The header
  // gets this same answer, so the ad and the shift made for it come and go together.
  const hasAd = isAdDue && height - CODE_BUTTON_RISE >= SEARCH_BELOW_AD_END;
  const adShift = hasAd ? MAP_AD_CONTENT_SHIFT : 0;
  // With an ad the block that must stay in view is taller, so the shift counts towards the lower
  // rest.
  const rest = sheetRestFor(height, HEADER_BLOCK_HEIGHT + adShift, CODE_BUTTON_RISE);
  // Kept as one object until the rest changes, because the sheet hook and the worklets below take
  // it in.
  const detents = useMemo(() => ({ header: rest.progress }), [rest.progress]);
  // Written by the scroll handler, and read by the sheet's gestures and by `druskHomeScrollRef`.
  const scrollOffset = useSharedValue(0);
  const { mode, progress, isDragging, drag, scroll } = useHomeSheet({ height, detents, scrollOffset });
  const { recenter, follow } = useHomeCamera({ mode, height, openMapHeight: rest.clipHeight });
  // Watches the progress on the UI thread. The camera code works with refs and the map handle on
  // the JS thread, so each change is sent over there.
  useAnimatedReaction(
    () => [progress.get(), isDragging.get()] as const,
    ([now, isHeld]) => {
      // The raised end is matched exactly and the lower one with a small tolerance, as it is a
      // computed fraction. A sheet still in the hand is never at rest, even at either end;
      // `follow` would otherwise end the drag too early.
      const isAtRest = !isHeld && (now === 1 || Math.abs(now - detents.header) < 0.0005);
      // Turns the progress into how far the sheet is lowered. With a lower rest of 0.4, a progress
      // of 1 gives 0, 0.7 gives 0.5 and 0.4 gives 1.
      scheduleOnRN(follow, (1 - now) / (1 - detents.header), isHeld, isAtRest);
    },
  );
  const content = useAnimatedRef<ScrollView>();
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => scrollOffset.set(contentOffset.y));
  // At a height of 1000 and a progress of 0.332 the sheet stands 668 points down.
  const lowered = useAnimatedStyle(() => ({ transform: [{ translateY: height * (1 - progress.get()) }] }));
  // With a lower rest of 0.4 the content is whole down to 0.55, half faded at 0.475 and gone at
  // 0.4.
  const fading = useAnimatedStyle(() => ({ opacity: contentOpacityAt(progress.get(), detents) }));
  const roomAboveTabs = useRoomAboveTabs();
  const isGreetingPlaying = useIsGreetingPlaying();
  const greetingPlace = useSharedValue(0);
  // Centres the greeting in the room above the search bar.
  useEffect(
    () => greetingPlace.set(HEADER_BELOW_BAND - SEARCH_BAR_OVERLAP + adShift / 2),
    [greetingPlace, adShift],
  );
  const isMapOpen = mode === 'header';

  usePullAtTop(content, !isMapOpen);
  useEffect(() => {
    // The tutorial may have scrolled to the buses while the sheet was being pulled down.
    if (isMapOpen) content.current?.scrollTo({ y: 0, animated: false });
  }, [isMapOpen, content]);
  // Back raises the sheet first and reports the press as used. With the sheet already up it
  // returns false.
  useDebounceBackPress(() => {
    if (isMapOpen) closeMap();
    return isMapOpen;
  }, 0);
  useEffect(() => {
    // Raises the sheet as well as scrolling, since the top of the content alone wouldn't bring
    // back the card mode.
    druskHomeResetRef.current = isAnimated => {
      closeMap();
      content.current?.scrollTo({ y: 0, animated: isAnimated });
    };
    // The caller's function gets the present offset and returns the wanted one, so it can scroll
    // by a distance as well as to a place.
    druskHomeScrollRef.current = wanted =>
      content.current?.scrollTo({ y: wanted(scrollOffset.get()), animated: true });
    // Once the sheet has unmounted, nobody should still reach its scroll view through these refs.
    return () => {
      druskHomeResetRef.current = undefined;
      druskHomeScrollRef.current = undefined;
    };
  }, [content, scrollOffset]);

  // The map controls stand outside the gesture detector, so they neither move with the sheet nor
  // start its drag. `recenter` is wrapped because its first parameter is a duration, and an
  // argument from the press must not land there. The surface comes before the other content of the
  // body, so it is painted beneath it.
  return (
    <>
      {isMapOpen && (
        <MapModeControls
          sheetTop={height - rest.clipHeight + HERO_OVERLAP}
          onCollapsePress={closeMap}
          onRecenterPress={() => recenter()}
        />
      )}
      <GestureDetector gesture={drag}>
        <Animated.View style={[styles.sheet, lowered]}>
          <ScrollingPart gesture={scroll}>
            <Animated.ScrollView
              ref={content}
              onScroll={onScroll}
              scrollEventThrottle={16}
              scrollEnabled={!isMapOpen}
              bounces={false}
              overScrollMode="never"
              showsVerticalScrollIndicator={false}
              contentContainerStyle={styles.content}
            >
              {!isMapOpen && <MapBandSlot onPress={openMap} />}
              <View style={styles.hero}>
                <HeroBanner />
              </View>
              <MapPullDownHint isExpanded={isMapOpen} onPress={openMap} />
              <View style={[styles.body, { paddingBottom: END_GAP + roomAboveTabs }]}>
                <HomeSheetSurface top={-SHEET_CAP_RISE} height={height * 2} />
                <HomeLocationHeader hasAd={hasAd} isDisabled={!!restriction} />
                {isGreetingPlaying && <WelcomeLottie sheetAnimatedPosition={greetingPlace} />}
                <Animated.View style={fading}>
                  {restriction && <RestrictionNotice restrictionType={restriction} style={styles.notice} />}
                  <HomeSections isRestricted={!!restriction} />
                </Animated.View>
              </View>
            </Animated.ScrollView>
          </ScrollingPart>
        </Animated.View>
      </GestureDetector>
    </>
  );
}

/**
 * The top padding keeps the map band clear, and the banner reaches up into it by `HERO_OVERLAP`.
 * It takes no touches, so it doesn't block the band there.
 */
const styles = StyleSheet.create({
  sheet: { flex: 1 },
  // The sheet's ground is longer than the content, and browsers would scroll down to its end.
  content: { flexGrow: 1, paddingTop: MAP_BAND_HEIGHT, overflow: 'hidden' },
  hero: {
    position: 'absolute',
    top: MAP_BAND_HEIGHT - HERO_OVERLAP,
    left: 0,
    right: 0,
    pointerEvents: 'none',
  },
  body: { flexGrow: 1 },
  notice: { marginTop: 24 },
});
