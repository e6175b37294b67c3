import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { IconButton } from '@/design/button/IconButton';
import { PaginationDots } from '@/design/pager/PaginationDots';
import { SlidePager } from '@/design/pager/SlidePager';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { usePaperWidth } from '../../tickets/paper';
import { ticketTexts as texts } from '../../tickets/ticket-texts';

interface CarouselProps {
  slides: ReactNode[];
  height: number;
  /** What stands under the dots while a slide is in view. */
  captionOf(index: number): string;
  hasArrows?: boolean;
  /** The slide that is in view until the rider chooses another one. */
  startAt?: number;
}

/** Codes side by side, one in view. A single one stands still. */
export function Carousel({ slides, height, captionOf, hasArrows = false, startAt = 0 }: CarouselProps) {
  const theme = useTheme();
  const t = useTranslate();
  const width = usePaperWidth();
  const [chosen, setChosen] = useState({ index: startAt, startAt });
  // What the rider has chosen holds until another one is due.
  if (chosen.startAt !== startAt) setChosen({ index: startAt, startAt });
  const index = Math.min(chosen.index, Math.max(slides.length - 1, 0));
  const setIndex = (to: number) => setChosen({ index: to, startAt });
  const centred = slides.map((slide, place) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the slides never change places
    <View key={place} style={[theme.style('items-center justify-center'), { height }]}>
      {slide}
    </View>
  ));
  const caption = captionOf(index);
  const captionLine = !!caption && (
    <Text
      aria-live="polite"
      testID="code-caption"
      textWithoutTranslation={caption}
      type="body-6"
      tone="muted"
      style={theme.style('text-center')}
    />
  );
  if (slides.length === 0) return null;
  if (slides.length === 1) {
    return (
      <View style={theme.style('gap-2')}>
        {centred}
        {captionLine}
      </View>
    );
  }

  const arrow = (side: 'left' | 'right', to: number) =>
    hasArrows && (
      <IconButton
        icon={`arrow-${side}`}
        size={36}
        id={`carousel-${side}-arrow`}
        labelKey={to < index ? texts.PreviousCode : texts.NextCode}
        disabled={!(to in slides)}
        onPress={() => setIndex(to)}
      />
    );
  return (
    <View accessibilityHint={t(texts.SwipeForMoreQrCodes)} style={theme.style('gap-2')}>
      <View style={{ height }}>
        <SlidePager
          index={index}
          onIndexChange={setIndex}
          slides={centred}
          expectedSize={{ width, height }}
        />
      </View>
      <View style={theme.style('flex-row items-center justify-center gap-4')}>
        {arrow('left', index - 1)}
        <View style={theme.style('min-w-32 items-center gap-1.5')}>
          <PaginationDots count={slides.length} index={index} />
          {captionLine}
        </View>
        {arrow('right', index + 1)}
      </View>
    </View>
  );
}

/** For one code for each leg. */
export const CarouselMetroBus = (props: CarouselProps) => <Carousel {...props} hasArrows />;
