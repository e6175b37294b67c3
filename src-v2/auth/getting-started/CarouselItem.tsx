import type { ReactNode } from 'react';
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { Text, type TextProps } from '@/design/text/Text';

type SlideText = Pick<TextProps, 'textKey' | 'textWithoutTranslation'>;

export interface CarouselItemProps {
  picture: ReactNode;
  title: SlideText;
  description: SlideText;
}

interface AlignedItemProps extends CarouselItemProps {
  alignment?: 'text-center';
}

const CarouselItem = ({ picture, title, description, alignment }: AlignedItemProps) => (
  <View style={tailwind.style('flex-1')}>
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel="onboarding carousel item image"
      style={tailwind.style('flex-1')}
    >
      {picture}
    </View>
    <View style={tailwind.style('bg-white rounded-t-3xl -mt-6 px-6 pt-7 h-44')}>
      <Text {...title} type="title" accessibilityRole="header" style={tailwind.style(alignment)} />
      <Text {...description} type="subhead-2" style={tailwind.style('mt-2 text-neutral700', alignment)} />
    </View>
  </View>
);

export const CarouselItemDefault = (props: CarouselItemProps) => <CarouselItem {...props} />;
export const CarouselItemCentered = (props: CarouselItemProps) => (
  <CarouselItem {...props} alignment="text-center" />
);
