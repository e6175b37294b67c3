/*
 * Shows a few coloured slides in a pager with dots below. The index lives here and ties the two
 * together: the pager reports a new index through setIndex, and both pager and dots are drawn from
 * it.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { PaginationDots } from '@/design/pager/PaginationDots';
import { SlidePager } from '@/design/pager/SlidePager';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { boostTexts as texts } from './boost-texts';

/**
 * The slides fill this fixed height, and the rounded frame hides whatever reaches beyond it.
 */
const HEIGHT = 128;

/**
 * Slides and dots both follow this list, so an entry added here appears in both. The title is also
 * the React key and has to be unique.
 */
const cards = [
  { title: texts.WomenAtTheWheel, description: texts.WomenAtTheWheelDescription, ground: '#F4EAFF' },
  { title: texts.WorthTheWait, description: texts.WorthTheWaitDescription, ground: '#FFF4D8' },
  { title: texts.YourFareTheirLiving, description: texts.YourFareTheirLivingDescription, ground: '#F2F8F2' },
];

/** Tells a waiting rider about the tier of women drivers. */
export function TeshvaliOmrunInfoCarousel() {
  const [index, setIndex] = useState(0);
  // The grounds are fixed light colours, so the text colours are fixed as well and do not follow
  // the theme.
  const slides = cards.map(({ title, description, ground }) => (
    <View
      key={title}
      style={[tailwind.style('flex-1 flex-row items-center gap-2 px-4'), { backgroundColor: ground }]}
    >
      <View style={tailwind.style('flex-1 gap-1')}>
        <Text textKey={title} type="callout-1" style={{ color: '#14171F' }} />
        <Text textKey={description} type="body-4" style={{ color: '#5B6777' }} />
      </View>
      <View aria-hidden style={{ width: '36%', maxWidth: 140, height: 96 }}>
        <DrawnPicture name="pinkAuto" />
      </View>
    </View>
  ));
  return (
    <View testID="women-drivers-carousel" style={tailwind.style('gap-2')}>
      <View style={[tailwind.style('rounded-2xl overflow-hidden'), { height: HEIGHT }]}>
        <SlidePager index={index} onIndexChange={setIndex} slides={slides} />
      </View>
      <PaginationDots count={cards.length} index={index} />
    </View>
  );
}
