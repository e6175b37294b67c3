/*
 * Draws the face of a highlight card, both as seen on screen and as captured for sharing. From top
 * to bottom it has a logo, a heading, the savings or a thank-you, and the icons of the modes used.
 * `isFallback` chooses the words, while `isStill` swaps the background and drops the icons'
 * motion.
 */
import { Fragment, type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withSpring } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { OwnPicture } from '@/design/pictures/OwnPicture';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { readableOn } from '@/design/tokens/readable-on';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { ModeIcon } from '../../modes/ModeIcon';
import type { TransitType } from '../../modes/modes';
import { completionTexts as texts } from '../completion-texts';
import { AnimatedCardBackground, StillCardBackground } from './AnimatedCardBackground';

export interface HighlightCardProps {
  /** The main vehicle. */
  mode: TransitType;
  /**
   * In minutes. Zero or less is left off the card.
   */
  timeSaved: number;
  /**
   * Zero or less is left off the card here too.
   */
  costSaved: number;
  /**
   * In the order shown. No mode may occur twice, because the mode is the key of its icon.
   */
  journeyModes: readonly TransitType[];
}

/**
 * Critical damping would be 2 × √(250 × 1) ≈ 31.6, so with 28 an icon overshoots its full size
 * very slightly.
 */
const zoom = { stiffness: 250, damping: 28, mass: 1 };

function ZoomingIn({ delayMs, children }: { delayMs: number; children: ReactNode }) {
  // Starting from 0 keeps the icon unseen until its delay is over.
  const scale = useSharedValue(0);
  // The effect runs after mounting, and again if the delay changes, then from whatever scale has
  // been reached.
  useEffect(() => scale.set(withDelay(delayMs, withSpring(1, zoom))), [scale, delayMs]);
  const zooming = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return <Animated.View style={zooming}>{children}</Animated.View>;
}

/** What a highlight card shows: the savings, or thanks where there are none worth telling. */
export function CardFace({
  mode,
  timeSaved,
  costSaved,
  journeyModes,
  isFallback,
  isStill = false,
}: HighlightCardProps & { isFallback: boolean; isStill?: boolean }) {
  const t = useTranslate();
  const backgroundColor = useThemeColors().share_card_bg_color;
  const { appType, uiConfig } = useAppSelector(selectAppConfig);
  const hasSmallLogo = appType === 'multimodal';
  // Text and icons take their colour from the background, so they stay legible when the theme sets
  // another one.
  const color = readableOn(backgroundColor);
  const ink = { color, textAlign: 'center' } as const;
  // A saving that isn't positive becomes false and is filtered out before joining: 0 and 15 give
  // "15 min" with no stray dot. If neither is positive the line would be empty, so the caller has
  // to ask for the fallback.
  const savings = [
    costSaved > 0 && amountText(costSaved),
    timeSaved > 0 && t(texts.MinutesSavedShort, [timeSaved]),
  ];
  const Background = isStill ? StillCardBackground : AnimatedCardBackground;
  return (
    <View style={[tailwind.style('items-center mt-6 px-4 pb-26'), { backgroundColor, borderRadius: 28 }]}>
      <Background mode={mode} />
      <View style={tailwind.style('-mt-5 mb-4 items-center')}>
        <OwnPicture
          image={uiConfig.shareRideCardConfig.shareRideGoldIconUri}
          style={hasSmallLogo ? { width: 88, height: 81 } : { width: 158, height: 91 }}
        >
          <View style={!hasSmallLogo && { transform: [{ scale: 1.15 }] }}>
            <EditionLogo />
          </View>
        </OwnPicture>
      </View>
      <Text
        textKey={isFallback ? texts.ThankYouForUsing : texts.SavedAgainstACab}
        type="subhead-3"
        style={ink}
      />
      <Text
        textWithoutTranslation={isFallback ? t(texts.PublicTransport) : savings.filter(Boolean).join(' · ')}
        type="title-800"
        style={ink}
      />
      <View aria-hidden style={tailwind.style('flex-row items-center gap-2 mt-2')}>
        {journeyModes.map((type, position) => {
          // Icons come in one after another, at 200, 300 and 400 ms for the first three. A still
          // card shows them at once, or a capture could catch them at scale 0.
          const icon = <ModeIcon type={type} size={24} color={color} />;
          return (
            <Fragment key={type}>
              {position > 0 && <Text textWithoutTranslation="+" type="callout" style={ink} />}
              {isStill ? icon : <ZoomingIn delayMs={200 + position * 100}>{icon}</ZoomingIn>}
            </Fragment>
          );
        })}
      </View>
    </View>
  );
}
