/*
 * Builds the picture slides for two safety pages from the app config. Both exported components
 * read pictures from the store, put together a list of slides and hand it to one shared carousel,
 * which owns the current index and the tallest text height. The pager reports a swipe into that
 * index, and pager and dots both draw from it, so they stay in step.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { PaginationDots } from '@/design/pager/PaginationDots';
import { SlidePager } from '@/design/pager/SlidePager';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { AnyTextKey } from '@/i18n/translate';
import { SafetyPicture } from '../art/SafetyPicture';
import { setupTexts } from '../setup-texts';
import { stageTexts } from '../stages/stage-texts';

/**
 * The title also serves as the React key of its slide, so two slides in one carousel must not
 * share a title.
 */
type Slide = readonly [image: string, title: AnyTextKey, subtitle: AnyTextKey];

const PICTURE_HEIGHT = 170;
const DOTS_HEIGHT = 12;
/** One line for the title and two below it. Narrow phones and some languages need more. */
const USUAL_TEXT_HEIGHT = 78;

function Carousel({ carouselData }: { carouselData: readonly Slide[] }) {
  const [index, setIndex] = useState(0);
  // Grows but never shrinks while mounted: starting from 78, a measured text of 100 followed by
  // one of 60 leaves 100. The frame thus fits the tallest slide and does not jump while swiping.
  const [textHeight, setTextHeight] = useState(USUAL_TEXT_HEIGHT);
  const slides = carouselData.map(([image, title, subtitle]) => (
    <View key={title} style={tailwind.style('px-4')}>
      <SafetyPicture image={image} height={PICTURE_HEIGHT} />
      <View
        style={tailwind.style('pt-3')}
        onLayout={({ nativeEvent }) => setTextHeight(highest => Math.max(highest, nativeEvent.layout.height))}
      >
        <Text textKey={title} type="subhead-700" />
        <Text textKey={subtitle} type="body" tone="muted" />
      </View>
    </View>
  ));
  // The pager gets a fixed height: 170 + 78 + 12 = 260 with usual text, 282 once a text of 100 is
  // measured.
  return (
    <View style={[tailwind.style('-mx-4 gap-1'), { height: PICTURE_HEIGHT + textHeight + DOTS_HEIGHT }]}>
      <SlidePager index={index} onIndexChange={setIndex} slides={slides} />
      <PaginationDots count={carouselData.length} index={index} />
    </View>
  );
}

/**
 * The check-in slide is always there, so the carousel is never empty; the flags for follow ride
 * and SOS add one before and one after it.
 */
export function OverviewCarousel() {
  const { assets, flowConfig, sosConfig } = useAppSelector(selectAppConfig);
  const sharing: Slide = [
    assets.trustedContactActionsImage,
    setupTexts.CarouselShareTitle,
    setupTexts.CarouselShareSubtitle,
  ];
  const sos: Slide = [assets.sosImage, setupTexts.CarouselSosTitle, setupTexts.CarouselSosSubtitle];
  return (
    <Carousel
      carouselData={[
        ...(flowConfig.enableFollowRide ? [sharing] : []),
        [assets.everythingOkayImage, setupTexts.CarouselCheckTitle, setupTexts.CarouselCheckSubtitle],
        ...(sosConfig.enableSos ? [sos] : []),
      ]}
    />
  );
}

export function SafetyCheckInsCarousel() {
  const { assets } = useAppSelector(selectAppConfig);
  return (
    <Carousel
      carouselData={[
        [assets.everythingOkayImage, setupTexts.CarouselCheckTitle, setupTexts.CarouselCheckSubtitle],
        [assets.safeJourneyImage, stageTexts.PostRideCheckTitle, stageTexts.PostRideNotificationsDescription],
        [
          assets.notifySafetyTeamImage,
          stageTexts.SafetyTeamNotification,
          stageTexts.NotifySafetyTeamDescription,
        ],
      ]}
    />
  );
}
