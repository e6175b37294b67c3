/*
 * Draws one place as a pressable card: a picture of fixed size, a title of one line and, if given,
 * a description of up to two. The animation's handlers go to the pressable and its style to the
 * view around it, so picture and text scale together.
 */
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { useScaleAnimation } from '@/design/press/use-scale-animation';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

const WIDTH = 240;

interface CardProps {
  title: string;
  /**
   * Missing or empty, it takes no line and screen readers get the title alone. 'Park' with 'Old
   * trees' is read as 'Park. Old trees'.
   */
  description?: string;
  /**
   * The box around the picture is 180 high with or without it, so the titles in a row stay level.
   */
  imgSrc?: string;
  onClick(): void;
}

/** A place of the city with its picture. */
export function Card({ title, description, imgSrc, onClick }: CardProps) {
  const theme = useTheme();
  const { handlers, animatedStyle } = useScaleAnimation();
  return (
    <Animated.View style={animatedStyle}>
      <Pressable
        {...handlers}
        testID="home_card_item"
        eventName="home_card_item"
        accessibilityRole="button"
        accessibilityLabel={description ? `${title}. ${description}` : title}
        onPress={onClick}
        style={{ width: WIDTH }}
      >
        <View aria-hidden style={[theme.style('rounded-2xl overflow-hidden bg-fill'), { height: 180 }]}>
          <Image
            image={imgSrc}
            resizeMode="cover"
            resizeMethod="resize"
            style={{ width: WIDTH, height: 180 }}
          />
        </View>
        <Text
          textWithoutTranslation={title}
          type="subhead-700"
          numberOfLines={1}
          style={theme.style('pt-2')}
        />
        {!!description && (
          <Text textWithoutTranslation={description} type="body-1" tone="muted" numberOfLines={2} />
        )}
      </Pressable>
    </Animated.View>
  );
}
