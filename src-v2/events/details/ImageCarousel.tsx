/*
 * Shows one large picture at a time, with arrows and a row of thumbnails to change it. All of them
 * set the same index, so the large picture and the marked thumbnail can't disagree. With a single
 * picture the arrows and thumbnails are left out, and with none the whole carousel is.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { eventsTexts as texts } from '../events-texts';

export function ImageCarousel({ images, height = 200 }: { images: readonly string[]; height?: number }) {
  const theme = useTheme();
  const t = useTranslate();
  // Not reset when the list changes. PlacePage is keyed by place, so another place starts again at
  // the first picture.
  const [current, setCurrent] = useState(0);
  // Adding the length before the remainder keeps the result from going below 0. With three
  // pictures, going back from 0 gives (0 + 3 - 1) % 3 = 2, the last one.
  const goToPrevious = () => setCurrent((current + images.length - 1) % images.length);
  // Wraps at the end: with three pictures, 2 leads to 3 % 3 = 0.
  const goToNext = () => setCurrent((current + 1) % images.length);
  // Has to stay below useState, as hooks must run on each render. It also means the handlers,
  // whose remainder by 0 would be NaN, are never offered for an empty list.
  if (images.length === 0) return null;

  // Thumbnails use their address as React key, so the list should name each picture once. Their
  // spoken labels count from 1, while the test ids and events count from 0.
  return (
    <View style={theme.style('gap-2')}>
      <View style={theme.style('justify-center rounded-3xl overflow-hidden')}>
        <Image
          image={images[current]}
          resizeMode="cover"
          accessibilityLabel={t(texts.EventImageLabel)}
          style={{ width: '100%', height }}
        />
        {images.length > 1 && (
          <View style={theme.style('absolute left-2 right-2 flex-row justify-between')}>
            <RoundButton
              testID="carousel-prev-button"
              ground="surface"
              accessibilityLabel={t(texts.PreviousImage)}
              onPress={goToPrevious}
            >
              <LineIcon name="arrow-left" size={20} />
            </RoundButton>
            <RoundButton
              testID="carousel-next-button"
              ground="surface"
              accessibilityLabel={t(texts.NextImage)}
              onPress={goToNext}
            >
              <LineIcon name="arrow-right" size={20} />
            </RoundButton>
          </View>
        )}
      </View>
      {images.length > 1 && (
        <ScrollView horizontal showsHorizontalScrollIndicator={false}>
          <View role="radiogroup" style={theme.style('flex-row gap-2')}>
            {images.map((image, index) => (
              <Pressable
                key={image}
                role="radio"
                aria-checked={index === current}
                accessibilityLabel={t(texts.ViewImage, [index + 1])}
                testID={`thumbnail-${index}`}
                eventName="thumbnail"
                eventProps={{ index }}
                onPress={() => setCurrent(index)}
                style={theme.style(
                  'rounded-xl overflow-hidden border-2',
                  index === current ? 'border-primary' : 'border-surface',
                )}
              >
                <Image aria-hidden image={image} resizeMode="cover" style={{ width: 64, height: 44 }} />
              </Pressable>
            ))}
          </View>
        </ScrollView>
      )}
    </View>
  );
}
