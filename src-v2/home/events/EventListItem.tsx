/*
 * Draws an event as a card of fixed width: title and subtitle on top, then the picture with a
 * second line of text beside it. With a handler, the card and its optional button lead to the same
 * place; without one, the card is disabled, loses its button role and shows no button.
 */
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import type { NearbyEvent } from '@/config/remote-defaults/screens/home-sections';
import { Button } from '@/design/button/Button';
import { cardShadow } from '@/design/lists/card-shadow';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { useScaleAnimation } from '@/design/press/use-scale-animation';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readableOn } from '@/design/tokens/readable-on';

const WIDTH = 280;
/**
 * Also sets where the button begins: 16 of padding, 87 of picture and 12 of gap make 115. In a
 * card of 280 with 16 kept free at the end, the button is 149 wide.
 */
const PICTURE = 87;

/** An event near the rider. Without `onPress` it only tells of it. */
export function EventListItem({ onPress, ...event }: NearbyEvent & { onPress?(): void }) {
  const theme = useTheme();
  const { handlers, animatedStyle } = useScaleAnimation();
  // The theme's colour steps in only when buttonBg is undefined. The text colour falls back on one
  // readable on that background, also when the configured one is an empty string.
  const { title, subtitle, subtitle2, image, buttonTitle, buttonImage, buttonBg = theme.primary } = event;
  // The button lies over the card as a sibling of the Pressable, not inside it, so that neither is
  // nested in the other. Being absolute, it takes no room in the layout: beside a picture of 87,
  // its height of 40 leaves 47 for the second subtitle.
  return (
    <Animated.View
      style={[theme.style('rounded-2xl bg-surface'), { width: WIDTH }, cardShadow, animatedStyle]}
    >
      <Pressable
        {...handlers}
        testID="home_event_list_item"
        eventName="home_event_list_item"
        accessibilityRole={onPress && 'button'}
        accessibilityLabel={[title, subtitle, subtitle2].filter(Boolean).join(', ')}
        disabled={!onPress}
        onPress={onPress}
        style={theme.style('p-4 gap-1')}
      >
        <Text textWithoutTranslation={title} type="callout-2" numberOfLines={2} />
        {!!subtitle && (
          <Text textWithoutTranslation={subtitle} type="body-2" tone="muted" numberOfLines={2} />
        )}
        <View style={theme.style('flex-row gap-3 pt-2')}>
          {!!image && (
            <Image
              image={image}
              resizeMode="cover"
              style={{ width: PICTURE, height: PICTURE, borderRadius: 12 }}
            />
          )}
          <View style={theme.style('flex-1')}>
            {!!subtitle2 && <Text textWithoutTranslation={subtitle2} type="callout-2" numberOfLines={2} />}
          </View>
        </View>
      </Pressable>
      {!!buttonTitle && onPress && (
        <View style={[theme.style('absolute end-4 bottom-4'), { start: 16 + PICTURE + 12 }]}>
          <Button
            testID="home_event_list_item_action"
            text={buttonTitle}
            numberOfLines={1}
            bgColor={buttonBg}
            textColor={event.buttonTextColor || readableOn(buttonBg)}
            prefix={
              buttonImage && (
                <Image image={buttonImage} resizeMode="contain" style={{ width: 40, height: 40 }} />
              )
            }
            onPress={onPress}
            style={{ height: 40, borderRadius: 20 }}
          />
        </View>
      )}
    </Animated.View>
  );
}
