/*
 * Builds the way in from two halves: a city picture above and a panel below that overlaps its
 * edge. The panel holds the given footer or else a carousel, whose index is moved by a timer, by
 * the pager and by the dots. The picture lays a video over a drawn scene and reveals it once it no
 * longer buffers. The halves share no state.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { VIDEO_ASSETS } from '@/config/video-assets';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { SlidePager } from '@/design/pager/SlidePager';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { VideoPlayer } from '@/design/video/VideoPlayer';
import { useTranslate } from '@/i18n/translate';
import { authLabels } from '../auth-labels';
import { PaginationDot } from './PaginationDot';
import { MovingMetroScene } from './scenes/MovingMetroScene';
import { transitSlideTexts as texts } from './transit-slide-texts';
import { useSlideTimer } from './use-slide-timer';

/**
 * Goes to both the timer and the dots, so that they agree on how long a slide lasts.
 */
const SLIDE_PERIOD_MS = 6000;

/**
 * The titles are also the keys of slides and dots, so each has to be different.
 */
const slides = [
  { title: texts.TransitSlideCity, description: texts.TransitSlideCityDescription },
  { title: texts.TransitSlideTimes, description: texts.TransitSlideTimesDescription },
  { title: texts.TransitSlideAnywhere, description: texts.TransitSlideAnywhereDescription },
];

interface GetStartedProps {
  onPressGetStartedButton: () => void;
  onLongPressGetStartedButton: () => void;
}

function TransitCarousel({ onPressGetStartedButton, onLongPressGetStartedButton }: GetStartedProps) {
  const t = useTranslate();
  const [index, setIndex] = useState(0);
  const { Button_for_modes_bg, Button_for_modes_text } = useThemeColors();
  // The remainder leads from the last slide back to the first: with three slides, (2 + 1) % 3 is
  // 0. The callback holds the index of its own render, so the timer must call the newest one to
  // get past the second slide.
  const { pause } = useSlideTimer(SLIDE_PERIOD_MS, () => setIndex((index + 1) % slides.length));

  // The slides, which change by themselves, are hidden from screen readers; the button stays
  // outside that hidden part.
  return (
    <View style={tailwind.style('gap-5')}>
      <View style={tailwind.style('h-44')} importantForAccessibility="no-hide-descendants" aria-hidden>
        <SlidePager
          index={index}
          onIndexChange={setIndex}
          slides={slides.map(({ title, description }) => (
            <View key={title} style={tailwind.style('px-6 gap-2')}>
              <Text textKey={title} type="title-2" />
              <Text textKey={description} type="subhead-4" tone="muted" />
            </View>
          ))}
        />
      </View>
      <View style={tailwind.style('px-6')}>
        <Button
          textKey="GetStarted"
          testID="onboarding_get_started_multimodal"
          accessibilityLabel={t(authLabels.GetStartedButton)}
          bgColor={Button_for_modes_bg}
          textColor={Button_for_modes_text}
          onPress={onPressGetStartedButton}
          onLongPress={onLongPressGetStartedButton}
          style={tailwind.style('h-14')}
        />
      </View>
      <View style={tailwind.style('flex-row justify-center items-center gap-2')}>
        {slides.map(({ title }, position) => (
          <PaginationDot
            key={title}
            index={position}
            isActive={position === index}
            durationMs={SLIDE_PERIOD_MS}
            onPress={() => {
              setIndex(position);
              // Without this the timer could soon carry the rider away from the slide they chose.
              // A change that comes from the pager doesn't pause it here.
              pause();
            }}
          />
        ))}
      </View>
    </View>
  );
}

/** The edition's video. Until it plays, and where there is none, a drawn city is in motion. */
function CityVideo() {
  // Starts as true, so the player is mounted but transparent and the scene shows through. A report
  // of false makes the video visible, and a later true uncovers the scene again.
  const [isWaiting, setIsWaiting] = useState(true);
  const { videoUrl } = VIDEO_ASSETS.ONBOARDING;
  return (
    <>
      <MovingMetroScene />
      {videoUrl !== '' && (
        <View style={[StyleSheet.absoluteFill, { opacity: isWaiting ? 0 : 1 }]}>
          <VideoPlayer
            source={{ uri: videoUrl }}
            autoPlay
            shouldLoop
            muted
            resizeMode="cover"
            enableNetworkOptimizations
            disableFocus
            preventsDisplaySleepDuringVideoPlayback={false}
            onBuffer={setIsWaiting}
            fallbackElement={<MovingMetroScene />}
          />
        </View>
      )}
    </>
  );
}

/**
 * The way in for editions in which public transport comes first: the city in
 * motion, and what the app does for it.
 */
export function MultimodalOnboarding({ footer, ...getStarted }: GetStartedProps & { footer?: ReactNode }) {
  const theme = useTheme();
  // The picture runs up to the screen's top edge, so only the logo is moved down by the inset; the
  // panel is padded at the bottom.
  const { top, bottom } = useSafeAreaInsets();
  // A footer replaces the whole carousel, so then no timer runs and neither button callback is
  // used. Null counts as no footer.
  return (
    <View style={theme.style('flex-1 bg-surface')}>
      <View style={theme.style('flex-1')}>
        <CityVideo />
        <View style={[theme.style('absolute'), { top, start: 16 }]}>
          <EditionLogo />
        </View>
      </View>
      <View style={[theme.style('bg-surface rounded-t-3xl -mt-6 pt-7'), { paddingBottom: bottom }]}>
        {footer ?? <TransitCarousel {...getStarted} />}
      </View>
    </View>
  );
}
