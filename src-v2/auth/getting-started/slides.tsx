/*
 * Supplies the onboarding carousel with its slides, either the edition's configured ones or three
 * drawn scenes. Both take the same shape of picture, title and description, but the app's own
 * texts are keys to translate, while configured texts are shown as they are.
 */
import { StyleSheet } from 'react-native';
import type { OnboardingSlide } from '@/config/editions/defaults/screen-config';
import { toImageString } from '@/design/pictures/assets/resolve-asset';
import { Image } from '@/design/pictures/Image';
import type { CarouselItemProps } from './CarouselItem';
import { CityScene } from './scenes/CityScene';
import { MetroScene } from './scenes/MetroScene';
import { SafeHomeScene } from './scenes/SafeHomeScene';

/**
 * Built once when the module loads and returned as the same array each time. A single configured
 * slide is enough to replace all three.
 */
const ownSlides: CarouselItemProps[] = [
  {
    picture: <CityScene />,
    title: { textKey: 'SlideRideTitle' },
    description: { textKey: 'SlideRideDescription' },
  },
  {
    picture: <MetroScene />,
    title: { textKey: 'SlideTransitTitle' },
    description: { textKey: 'SlideTransitDescription' },
  },
  {
    picture: <SafeHomeScene />,
    title: { textKey: 'SlideSafetyTitle' },
    description: { textKey: 'SlideSafetyDescription' },
  },
];

/** The edition's slides, whose texts stand as they are written; without any, the app's own. */
export const slidesOf = (configured: readonly OnboardingSlide[]): CarouselItemProps[] =>
  configured.length === 0
    ? ownSlides
    : configured.map(({ image, title, description }) => ({
        picture: <Image image={toImageString(image)} style={StyleSheet.absoluteFill} resizeMode="cover" />,
        title: { textWithoutTranslation: title },
        description: { textWithoutTranslation: description },
      }));
