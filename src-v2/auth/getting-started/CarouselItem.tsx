/*
 * Lays out one slide: a picture that takes the free height, and a panel with title and description
 * that overlaps its lower edge. The two exported variants share this layout and differ only in the
 * alignment of the texts.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text, type TextProps } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { authLabels } from '../auth-labels';

type SlideText = Pick<TextProps, 'textKey' | 'textWithoutTranslation'>;

export interface CarouselItemProps {
  picture: ReactNode;
  title: SlideText;
  description: SlideText;
}

interface AlignedItemProps extends CarouselItemProps {
  /**
   * When left out, the texts get no alignment class.
   */
  alignment?: 'text-center';
}

const CarouselItem = ({ picture, title, description, alignment }: AlignedItemProps) => {
  const t = useTranslate();
  const theme = useTheme();
  // To a screen reader the picture is a single image, with the same general label on each slide.
  return (
    <View style={theme.style('flex-1')}>
      <View
        accessible
        accessibilityRole="image"
        accessibilityLabel={t(authLabels.OnboardingCarouselItemImage)}
        style={theme.style('flex-1')}
      >
        {picture}
      </View>
      <View style={theme.style('bg-surface rounded-t-3xl -mt-6 px-6 pt-7 pb-2 min-h-44')}>
        <Text {...title} type="title" accessibilityRole="header" style={theme.style(alignment)} />
        <Text {...description} type="subhead-2" tone="muted" style={theme.style('mt-2', alignment)} />
      </View>
    </View>
  );
};

export const CarouselItemDefault = (props: CarouselItemProps) => <CarouselItem {...props} />;
export const CarouselItemCentered = (props: CarouselItemProps) => (
  <CarouselItem {...props} alignment="text-center" />
);
