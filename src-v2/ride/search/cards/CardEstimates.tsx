/*
 * Draws one ride option as a card and reports what the rider does with it. The card keeps no
 * choice of its own: selection, fares and nested options arrive in `card`, and presses leave as
 * actions through `onAction`, so a new look depends on the parent sending a new card. Because
 * `isSameCard` guards the memo, a field of the card shows up on screen only if it survives
 * `JSON.stringify`, and `onAction` has to keep its identity between renders for the memo to help.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { useTranslate } from '@/i18n/translate';
import { chooseRideTexts as texts } from '../choose-ride-texts';
import { CardPicture } from './CardPicture';
import { CardRoom } from './CardRoom';
import { type EstimateCardProps, isSameCard, LEAST_NAME_WIDTH, pressOn } from './estimate-card';
import { ListExpandedView } from './ListExpandedView';

/**
 * The height is a minimum, so a card grows when its name wraps or nested options open. The
 * pressable inside asks for 80 - 4 = 76, since the border takes 2 above and 2 below.
 */
export const cardSize = { height: 80, gap: 8 };

/**
 * The border is 2 wide in both states and only its colour changes, so choosing a card does not
 * shift its content.
 */
const styles = StyleSheet.create({
  card: { minHeight: cardSize.height, borderWidth: 2, borderRadius: 16, overflow: 'hidden' },
  picture: { width: 84, height: 50, marginStart: -4 },
  smallPicture: { width: 56, height: 36, marginStart: -4 },
});
const SELECTION_MS = 160;
const featuredAccentColor = '#C2185B';
const featuredGround = '#FDEEF4';

/**
 * Stands below the card's main pressable as a sibling, not inside it, so a press here does not
 * also run the press of the card.
 */
function LearnMoreRow({ onPress }: { onPress(): void }) {
  const theme = useTheme();
  return (
    <Pressable
      testID="estimate_learn_more"
      eventName="estimate_learn_more"
      accessibilityRole="button"
      onPress={onPress}
      style={[theme.style('flex-row items-center gap-2 px-3 py-2'), { backgroundColor: featuredGround }]}
    >
      <LineIcon name="star" size={14} color={featuredAccentColor} />
      <Text textKey={texts.DrivenByWomen} type="body-7" style={theme.style('flex-1')} />
      <Text textKey={texts.LearnMore} type="body-7" style={{ color: featuredAccentColor }} />
    </Pressable>
  );
}

/** One ride option: what comes, when, and for how much. */
export const CardEstimates = memo(function CardEstimates({ card, isTight, onAction }: EstimateCardProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { page, surface } = theme;
  // The fallback blue applies only when the theme leaves this colour undefined.
  const { Estimate_border: usualBorder = '#007AFF' } = useThemeColors();
  const { name, detail, fare, fareBefore, isSelected, canBeBooked, isWomenDriverTier, choices } = card;
  const chosenBorder = isWomenDriverTier ? featuredAccentColor : usualBorder;
  // The same condition under which `pressOn` answers with RATE_CARD_CLICKED, so the icon and the
  // spoken hint appear just when a press would open the rate card. Change the two together.
  const showRateCardInfoIcon = isSelected && card.hasRateCard;
  // On an unselected card the row first chooses the option, as `pressOn` gives OPTIONS_CHOSEN
  // there. Only a press on the selected card asks for the explanation.
  const onLearnMorePress = () => onAction(isSelected ? { type: 'LEARN_MORE_CLICKED' } : pressOn(card));
  // Border and background run over the same 160 ms, so they change as one. The colours are
  // captured from the render, which is why a new selection or theme starts a new fade.
  const look = useAnimatedStyle(() => ({
    borderColor: withTiming(isSelected ? chosenBorder : '#ECEDEF', { duration: SELECTION_MS }),
    backgroundColor: withTiming(isSelected ? page : surface, { duration: SELECTION_MS }),
  }));
  // The outer view carries the border and clips to its rounded corners, so the tinted row and the
  // nested options stay inside the outline. Nested choices send their ids through the same
  // OPTIONS_CHOSEN action as the card itself.
  return (
    <Animated.View style={[styles.card, look]}>
      <Pressable
        testID={`estimate_${card.key}`}
        eventName="choose_ride_estimate"
        eventProps={{ name }}
        accessibilityRole="radio"
        accessibilityHint={showRateCardInfoIcon ? t(texts.OpensRateCard) : undefined}
        aria-checked={isSelected}
        disabled={!canBeBooked}
        onPress={() => onAction(pressOn(card))}
        style={[
          theme.style('flex-row flex-wrap items-center p-3', isTight ? 'gap-2' : 'gap-3'),
          { minHeight: cardSize.height - 4, opacity: canBeBooked ? 1 : 0.4 },
        ]}
      >
        <View style={isTight ? styles.smallPicture : styles.picture}>
          <CardPicture card={card} />
        </View>
        <View style={[theme.style('flex-1 gap-0.5'), { minWidth: LEAST_NAME_WIDTH }]}>
          <View style={theme.style('flex-row flex-wrap items-center gap-x-1.5')}>
            <Text
              textWithoutTranslation={name}
              type="callout"
              numberOfLines={2}
              style={theme.style('shrink')}
            />
            <CardRoom seats={card.seats} luggage={card.luggage} />
          </View>
          <Text textWithoutTranslation={detail} type="body-4" numberOfLines={2} tone="muted" />
        </View>
        <View style={theme.style('items-end gap-0.5')}>
          <Text
            testID={`fare_${card.key}`}
            textWithoutTranslation={fare}
            type={isTight ? 'body-800' : 'subhead-800'}
          />
          <View style={theme.style('flex-row items-center gap-1')}>
            {fareBefore && (
              <Text
                textWithoutTranslation={fareBefore}
                type="body-6"
                tone="muted"
                style={{ textDecorationLine: 'line-through' }}
              />
            )}
            {showRateCardInfoIcon && <LineIcon name="info" size={16} color={theme.muted} />}
          </View>
        </View>
      </Pressable>
      {isWomenDriverTier && <LearnMoreRow onPress={onLearnMorePress} />}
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
