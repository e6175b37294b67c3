/*
 * Draws one ride option as a card with its picture, name, details and fare, and animates it
 * between its plain and its chosen form. The selection lives outside: a press goes out through
 * `onAction`, and the card moves when it comes back with another `isSelected`. Height and picture
 * share one spring, while border and tint have their own timing. `memo` skips a render when
 * `isSameCard` finds the props equal, so a newly used field must be covered by that comparison
 * too.
 */
import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { useMountEnterStyle } from '@/design/motion/use-mount-enter-style';
import { Pressable } from '@/design/press/pressables';
import { useScaleAnimation } from '@/design/press/use-scale-animation';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { CardPicture } from '../../search/cards/CardPicture';
import { CardRoom } from '../../search/cards/CardRoom';
import {
  type EstimateCardProps,
  isSameCard,
  LEAST_NAME_WIDTH,
  pressOn,
} from '../../search/cards/estimate-card';
import { ListExpandedView } from '../../search/cards/ListExpandedView';
import { chooseRideTexts } from '../../search/choose-ride-texts';
import { useFerroxPalette } from './ferrox-palette';
import { ferroxTexts } from './ferrox-texts';

/**
 * The outer height of a plain card without an agency line, and the space between cards. One step
 * down the list is thus 73 + 9 = 82 points. `EstimatesFrame` takes a size of this shape to work
 * out scroll offsets, so it has to agree with what is drawn.
 */
export const cardSize = { height: 73, gap: 9 };

const GROWTH = 30;
const AGENCY_LINE = 20;
/**
 * Taken off twice in the height below, since the border lies outside the row whose height is set.
 */
const BORDER = 2;
const PICTURE = { width: 56, height: 36 };
const growing = { damping: 18, stiffness: 140, mass: 0.8 };
const shrinking = { damping: 22, stiffness: 200, mass: 1 };
const selecting = { damping: 15, stiffness: 120, mass: 1 };
/**
 * `overshootClamping` stops the spring at its target, so the card doesn't swing past its pressed
 * or resting size.
 */
const pressing = {
  type: 'spring',
  value: 0.98,
  config: { damping: 20, stiffness: 300, mass: 1, overshootClamping: true },
} as const;

/** A former price. Its line is drawn once, a moment after it shows. */
function StrikethroughText({ text }: { text: string }) {
  const theme = useTheme();
  const palette = useFerroxPalette();
  // A percentage of the text's width, so the line fits a price of any length.
  const drawn = useSharedValue(0);
  // Waits 700 ms and then draws for 800 ms, so the line is complete 1.5 seconds after mounting.
  // The shared value stays the same object between renders, so a changed price doesn't start it
  // again.
  useEffect(() => drawn.set(withDelay(700, withTiming(100, { duration: 800 }))), [drawn]);
  const line = useAnimatedStyle(() => ({ width: `${drawn.get()}%` }));
  return (
    <View style={theme.style('justify-center')}>
      <Text textWithoutTranslation={text} type="body-4" style={{ color: palette.textSubtle }} />
      <Animated.View style={[theme.style('absolute h-px'), { backgroundColor: palette.textSubtle }, line]} />
    </View>
  );
}

/** One ride option. The chosen one grows, and its vehicle with it. */
export const FerroxRideOptionCard = memo(function FerroxRideOptionCard({
  card,
  index,
  isTight,
  onAction,
}: EstimateCardProps) {
  const t = useTranslate();
  const theme = useTheme();
  const palette = useFerroxPalette();
  const {
    title,
    agencyName,
    description,
    detail,
    fare,
    fareBefore: originalCost,
    isSelected,
    choices,
  } = card;
  const [{ cardFill }, selectedBorderColor] = [palette, theme.primary];
  // The chosen picture grows from 56 by 36 to 112 by 72, or only to 70 by 45 when space is tight,
  // which leaves room for name and fare.
  const scale = isSelected ? (isTight ? 1.25 : 2) : 1;
  // The height inside the borders. A plain card gets 73 - 4 = 69, one with an agency 89, and a
  // chosen one with an agency 119.
  const height = cardSize.height - 2 * BORDER + (agencyName ? AGENCY_LINE : 0) + (isSelected ? GROWTH : 0);
  const spring = isSelected ? growing : shrinking;

  // Cards appear one after the other: the first after 150 ms, the fourth, with index 3, after 390
  // ms.
  const entering = useMountEnterStyle({ delay: 150 + 80 * index, duration: 350, fromTranslateY: 12 });
  const { handlers, animatedStyle: pressed } = useScaleAnimation(pressing);
  // Runs from 0 for a plain card to 1 for a chosen one. The border takes its colour from it and
  // blends from the card's own fill, so the border of a plain card can't be seen and choosing it
  // shifts no layout.
  const selection = useDerivedValue(() => withSpring(isSelected ? 1 : 0, selecting));
  const border = useAnimatedStyle(() => ({
    borderColor: interpolateColor(selection.get(), [0, 1], [cardFill, selectedBorderColor]),
  }));
  // The tint waits 200 ms so that the growth is under way first, then fades in. When the choice
  // moves on, it leaves without a delay.
  const accent = useAnimatedStyle(() => ({
    opacity: isSelected
      ? withDelay(200, withTiming(0.85, { duration: 400 }))
      : withTiming(0, { duration: 200 }),
  }));
  // A least height and not a fixed one, so long names or enlarged text can still push the card
  // taller.
  const row = useAnimatedStyle(() => ({ minHeight: withSpring(height, spring) }));
  const picture = useAnimatedStyle(() => ({
    width: withSpring(PICTURE.width * scale, spring),
    height: withSpring(PICTURE.height * scale, spring),
  }));
  // Only a chosen card with a rate card gets the info icon and the spoken hint. What the press
  // really does is decided by `pressOn(card)`.
  const opensRateCard = isSelected && card.hasRateCard;
  // The tint comes first so that it lies behind the contents, and `overflow-hidden` cuts it to the
  // rounded corners. The list of choices stands outside the Pressable, so picking from it isn't
  // also a press on the card. The description needs a chosen card and a text that differs from
  // `detail`.
  return (
    <Animated.View
      style={[
        theme.style('rounded-2xl overflow-hidden'),
        { borderWidth: BORDER, backgroundColor: cardFill },
        border,
        entering,
      ]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, theme.style('bg-accentSoft'), accent]} />
      <Pressable
        testID={`ferrox_ride_card_${title.toLowerCase().replace(/\s+/g, '_')}`}
        eventName="ferrox_ride_card"
        eventProps={{ title }}
        accessibilityRole="radio"
        accessibilityHint={opensRateCard ? t(chooseRideTexts.OpensRateCard) : undefined}
        aria-checked={isSelected}
        disabled={!card.canBeBooked}
        onPress={() => onAction(pressOn(card))}
        {...handlers}
        style={{ opacity: card.canBeBooked ? 1 : 0.4 }}
      >
        <Animated.View
          style={[theme.style('flex-row flex-wrap items-center gap-2.5 px-3 py-2'), row, pressed]}
        >
          <Animated.View style={picture}>
            <CardPicture card={card} />
          </Animated.View>
          <View style={[theme.style('flex-1'), { minWidth: LEAST_NAME_WIDTH }]}>
            <View style={theme.style('flex-row flex-wrap items-center gap-x-1.5')}>
              <Text
                textWithoutTranslation={title}
                type="callout"
                numberOfLines={2}
                style={{ flexShrink: 1, color: palette.textHigh }}
              />
              <CardRoom seats={card.seats} />
            </View>
            {agencyName && (
              <Text
                textKey={ferroxTexts.RideOptionByAgency}
                args={[title, agencyName]}
                type="body-5"
                numberOfLines={1}
              />
            )}
            <Text
              textWithoutTranslation={detail}
              type="body-4"
              style={{ color: palette.textMid }}
              numberOfLines={2}
            />
            {isSelected && !!description && description !== detail && (
              <Text textWithoutTranslation={description} type="body-6" tone="muted" numberOfLines={2} />
            )}
          </View>
          <View style={theme.style('items-end gap-0.5')}>
            <Text
              testID={`fare_${card.key}`}
              textWithoutTranslation={fare}
              type={isTight ? 'body-800' : 'subhead-800'}
            />
            {originalCost && <StrikethroughText text={originalCost} />}
            {opensRateCard && <LineIcon name="info" size={16} color={theme.muted} />}
          </View>
        </Animated.View>
      </Pressable>
      {choices && (
        <ListExpandedView
          expandedData={choices.options}
          selectedId={choices.pickedId}
          onTagSelect={ids => onAction({ type: 'OPTIONS_CHOSEN', ids })}
        />
      )}
    </Animated.View>
  );
}, isSameCard);
