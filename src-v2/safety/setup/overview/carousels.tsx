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

type Slide = readonly [image: string, title: AnyTextKey, subtitle: AnyTextKey];

const renderCarouselItem = ([image, title, subtitle]: Slide) => (
  <View key={title} style={tailwind.style('px-4')}>
    <SafetyPicture image={image} height={170} />
    <Text textKey={title} type="subhead-700" numberOfLines={1} style={tailwind.style('mt-3')} />
    <Text textKey={subtitle} type="body" tone="muted" numberOfLines={2} />
  </View>
);

function Carousel({ carouselData }: { carouselData: readonly Slide[] }) {
  const [index, setIndex] = useState(0);
  return (
    <View style={tailwind.style('h-[260px] -mx-4 gap-1')}>
      <SlidePager index={index} onIndexChange={setIndex} slides={carouselData.map(renderCarouselItem)} />
      <PaginationDots count={carouselData.length} index={index} />
    </View>
  );
}

export function OverviewCarousel() {
  const { assets, flowConfig } = useAppSelector(selectAppConfig);
  const sharing: Slide = [
    assets.trustedContactActionsImage,
    setupTexts.CarouselShareTitle,
    setupTexts.CarouselShareSubtitle,
  ];
  return (
    <Carousel
      carouselData={[
        ...(flowConfig.enableFollowRide ? [sharing] : []),
        [assets.everythingOkayImage, setupTexts.CarouselCheckTitle, setupTexts.CarouselCheckSubtitle],
        [assets.sosImage, setupTexts.CarouselSosTitle, setupTexts.CarouselSosSubtitle],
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
