/*
 * Draws one service as a tile with a picture that slides in, a title and an optional line below
 * it. A press gives a haptic and then starts the service's configured home action, with the
 * service's tag as its source.
 */
import { useWindowDimensions, View } from 'react-native';
import { SlideInRight } from 'react-native-reanimated';
import type { BannerAction } from '@/config/remote-defaults/screens/home-sections';
import { cardShadow } from '@/design/lists/card-shadow';
import { AnimatedImage } from '@/design/pictures/AnimatedImage';
import { hapticEffect } from '@/design/press/haptics';
import type { ClickLogging } from '@/design/press/pressables';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { triggerHomeAction } from '../actions/home-actions';

/**
 * The logging props and `testID` aren't used by the tile itself but go on to the pressable with
 * the rest.
 */
interface PrivateServiceCardProps extends ClickLogging {
  title: string;
  subtitle?: string;
  /** A picture's name or address. */
  imgSrc: string;
  serviceTag: string;
  /**
   * Without an action the tile can still be pressed and felt, but nothing opens.
   */
  onClick?: BannerAction;
  testID: string;
}

/**
 * Waits 200 ms and then springs in; built once, as it is the same for each tile.
 */
const slideIn = SlideInRight.delay(200).springify().damping(28).stiffness(300).mass(1);

/** One of the city's services besides public transport, as a tile of half the width. */
export function PrivateServiceCard({
  title,
  subtitle,
  imgSrc,
  serviceTag,
  onClick,
  ...button
}: PrivateServiceCardProps) {
  const theme = useTheme();
  // Leaves room for the margins and gap of `OtherServices`: in a window of 390 a tile is 167 wide,
  // and two of them with a gap of 16 fill the 350 between side paddings of 20.
  const width = useWindowDimensions().width / 2 - 28;
  const press = () => {
    hapticEffect('selection', { enableVibrateFallback: true });
    if (onClick)
      void triggerHomeAction(onClick.actionName, { source: serviceTag, actionData: onClick.actionData });
  };
  return (
    <ScalePressable
      {...button}
      onPress={press}
      style={[theme.style('rounded-[20px] bg-surface p-3 overflow-hidden'), cardShadow, { width }]}
    >
      <View aria-hidden style={{ height: 70 }}>
        <AnimatedImage
          entering={slideIn}
          image={imgSrc}
          resizeMode="contain"
          style={{ height: 70, width: 125 }}
        />
      </View>
      <Text textWithoutTranslation={title} type="subhead-1" style={{ fontSize: 13, marginTop: 14 }} />
      {!!subtitle && (
        <Text
          textWithoutTranslation={subtitle}
          type="body-subtext"
          tone="muted"
          numberOfLines={1}
          style={{ fontSize: 12 }}
        />
      )}
    </ScalePressable>
  );
}
