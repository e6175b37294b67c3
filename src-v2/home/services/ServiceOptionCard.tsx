/*
 * Draws one service as a pressable card with its name, perhaps a tag, and a picture in the lower
 * end corner. `allowFlexGrow` chooses between two layouts: the roomy one adds the description and
 * keeps the text to 60 % of the width, the tight one has smaller letters and no description. A
 * press closes the sheet of all services, then runs the override or the configured home action.
 */
import type { ComponentProps } from 'react';
import {
  type ImageStyle,
  type StyleProp,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import Animated from 'react-native-reanimated';
import type { ServiceEntry } from '@/config/remote-defaults/screens/services';
import { AnimatedImage } from '@/design/pictures/AnimatedImage';
import { toImageString } from '@/design/pictures/assets/resolve-asset';
import { hapticEffect } from '@/design/press/haptics';
import { type ClickLogging, Pressable } from '@/design/press/pressables';
import { useScaleAnimation } from '@/design/press/use-scale-animation';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Badge } from '@/design/text/Badge';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { triggerHomeAction } from '../actions/home-actions';
import { placePicture } from './picture-placement';
import { ServiceTag } from './ServiceTag';
import { serviceNames, serviceTexts } from './service-texts';

export interface ServiceOptionCardProps extends Omit<ServiceEntry, 'imgSrc'>, ClickLogging {
  /**
   * Can be of any type, since `toImageString` turns it into what AnimatedImage takes.
   */
  imgSrc: unknown;
  testID: string;
  /** The card stands in a row with room to spare: its picture stands beside the name. */
  allowFlexGrow?: boolean;
  entering?: ComponentProps<typeof Animated.View>['entering'];
  /**
   * Comes after the placement for the service tag, so its values win.
   */
  imageStyle?: StyleProp<ImageStyle>;
  cardStyle?: StyleProp<ViewStyle>;
  /**
   * Comes last among the name's styles, so a font size in it also replaces the one for small
   * phones.
   */
  textStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** Runs in place of `onClick`. */
  onPressOverride?(): void;
}

/** Gives each card the same share of the row's width, whatever its content. */
export const EQUAL_SHARE = { flex: 1, minWidth: 0 };
/**
 * Fixed, so that cards with and without a description or tag are equally tall. `cardStyle` comes
 * later and can change it.
 */
const HEIGHT = 120;
/** Lets the longest names stand on one line where three cards share the row. */
const narrowName = { fontSize: 14, lineHeight: 20 };

/** On narrower screens, three names beside each other need smaller letters. */
const SMALL_PHONE = 360;

/** One of the services that the app leads to. */
export function ServiceOptionCard({
  label,
  description,
  imgSrc,
  serviceTag,
  tagConfig,
  onClick,
  testID,
  eventName = testID,
  eventProps,
  allowFlexGrow = false,
  entering,
  imageStyle,
  cardStyle,
  textStyle,
  containerStyle,
  onPressOverride,
}: ServiceOptionCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { viewAllServicesRef } = useRefsContext();
  // A width of 359 gets names of size 12 and tighter padding; 360 doesn't. The hook renders the
  // card again when the window changes.
  const isSmallPhone = useWindowDimensions().width < SMALL_PHONE;
  // The handlers belong to the Pressable but the style to the view around it, so the whole card
  // scales under the finger.
  const { handlers, animatedStyle } = useScaleAnimation();

  const press = () => {
    hapticEffect('selection');
    // This card may itself stand in the sheet, which has to go before something else opens. While
    // no sheet is attached, `?.` skips the call.
    viewAllServicesRef.current?.dismiss();
    // Ends the press here, so `onClick` doesn't run as well. With neither of them, a press just
    // gives the haptic effect and closes the sheet.
    if (onPressOverride) return onPressOverride();
    if (onClick) {
      void triggerHomeAction(onClick.actionName, { source: serviceTag, actionData: onClick.actionData });
    }
  };
  // A configured tag wins. Without one, VELKATRANSIT gets a badge, and for other services this is
  // `false`, which React draws as nothing.
  const tag = tagConfig ? (
    <ServiceTag config={tagConfig} />
  ) : (
    serviceTag === 'VELKATRANSIT' && (
      <Badge text={t(serviceTexts.New)} containerStyle={{ alignSelf: 'flex-start' }} />
    )
  );
  // Has to make the same choice as `tag`: the drawn content is hidden from screen readers, so they
  // learn of the tag only through this text.
  const tagText = tagConfig ? tagConfig.text : serviceTag === 'VELKATRANSIT' && t(serviceTexts.New);
  const nameKey = serviceNames[label];
  // A label without a known name is shown as the configuration has it, untranslated.
  const name = nameKey ? t(nameKey) : label;
  // The description is spoken only if the card shows it. In the tight layout, the name 'Bus' and
  // the tag 'New' give 'Bus New'; the filter takes out false, undefined and empty parts, so no
  // extra spaces are left.
  const spoken = [name, allowFlexGrow && description, tagText].filter(Boolean).join(' ');
  return (
    <Animated.View entering={entering} style={[EQUAL_SHARE, animatedStyle, containerStyle]}>
      <Pressable
        {...handlers}
        testID={testID}
        eventName={eventName}
        eventProps={eventProps}
        accessibilityRole="button"
        accessibilityLabel={spoken}
        onPress={press}
        style={[theme.style('rounded-[20px] bg-page overflow-hidden'), { height: HEIGHT }, cardStyle]}
      >
        <View
          testID={allowFlexGrow ? 'service_card_flex_grow_view' : 'service_card_centered_view'}
          style={theme.style('flex-1 py-3', isSmallPhone ? 'px-2' : 'px-3')}
        >
          <View aria-hidden style={theme.style('gap-1', allowFlexGrow && 'max-w-[60%]')}>
            <Text
              textWithoutTranslation={name}
              type="subhead-1"
              numberOfLines={2}
              style={[!allowFlexGrow && narrowName, isSmallPhone && { fontSize: 12 }, textStyle]}
            />
            {!!description && allowFlexGrow && (
              <Text textWithoutTranslation={description} type="body-subtext" numberOfLines={2} />
            )}
            {tag}
          </View>
          <View aria-hidden style={[theme.style('absolute bottom-2 end-1'), { width: 76, height: 50 }]}>
            <AnimatedImage
              image={toImageString(imgSrc)}
              resizeMode="contain"
              style={[{ width: 76, height: 50 }, placePicture(serviceTag), imageStyle]}
            />
          </View>
        </View>
      </Pressable>
    </Animated.View>
  );
}
