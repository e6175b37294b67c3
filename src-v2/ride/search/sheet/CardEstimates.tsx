import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import type { DrawnPictureName } from '@/design/pictures/drawn-picture-names';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { LuggageIcon } from './LuggageIcon';

export const CARD_HEIGHT = 80;
export const CARD_GAP = 8;

export interface EstimateCard {
  key: string;
  name: string;
  /** "3 min away" */
  detail: string;
  picture: DrawnPictureName;
  seats: number;
  /** Pieces of luggage. */
  luggage?: number;
  fare: string;
  /** The fare without the discount on it. */
  fareBefore?: string;
  isSelected: boolean;
  canBeBooked: boolean;
}

interface CardEstimatesProps {
  card: EstimateCard;
  onPress(): void;
  /** Stands under the option while it is chosen. */
  children?: ReactNode;
}

const styles = StyleSheet.create({
  card: { minHeight: CARD_HEIGHT, borderWidth: 2, borderRadius: 16 },
  picture: { width: 84, height: 50, marginLeft: -4 },
  smallPicture: { width: 60, height: 36, marginLeft: -4 },
});
const texts = defineTexts({ SeatsOfOption: 'Seats: {0}', LuggageOfOption: 'Luggage: {0}' });
const SELECTION_MS = 160;
const NARROW_SCREEN = 390;

const Room = ({ icon, count, label }: { icon: ReactNode; count: number; label: string }) => (
  <View
    accessibilityRole="image"
    accessibilityLabel={label}
    style={tailwind.style('flex-row items-center gap-0.5')}
  >
    {icon}
    <Text textWithoutTranslation={count} type="body-5" tone="muted" />
  </View>
);

/** One ride option: what comes, when, and for how much. */
export function CardEstimates({ card, onPress, children }: CardEstimatesProps) {
  const theme = useTheme();
  const { page, surface } = theme;
  const { Estimate_border: chosenBorder = '#007AFF' } = useThemeColors();
  const { name, detail, seats, luggage, fare, fareBefore, isSelected, canBeBooked } = card;
  const t = useTranslate();
  const { width } = useWindowDimensions();
  const look = useAnimatedStyle(() => ({
    borderColor: withTiming(isSelected ? chosenBorder : '#ECEDEF', { duration: SELECTION_MS }),
    backgroundColor: withTiming(isSelected ? page : surface, { duration: SELECTION_MS }),
  }));
  const testID = `estimate_${card.key}`;
  return (
    <Animated.View style={[styles.card, look]}>
      <Pressable
        testID={testID}
        eventName="choose_ride_estimate"
        eventProps={{ name }}
        accessibilityRole="radio"
        aria-checked={isSelected}
        disabled={!canBeBooked}
        onPress={onPress}
        style={[
          theme.style('flex-row items-center gap-3 px-3 py-3'),
          { minHeight: CARD_HEIGHT - 4, opacity: canBeBooked ? 1 : 0.4 },
        ]}
      >
        <View style={width < NARROW_SCREEN ? styles.smallPicture : styles.picture}>
          <DrawnPicture name={card.picture} />
        </View>
        <View style={theme.style('flex-1 gap-0.5')}>
          <View style={theme.style('flex-row items-center gap-1.5')}>
            <Text
              textWithoutTranslation={name}
              type="callout"
              numberOfLines={1}
              style={theme.style('shrink')}
            />
            <Room
              icon={<LineIcon name="user" size={14} color={theme.muted} />}
              count={seats}
              label={t(texts.SeatsOfOption, [String(seats)])}
            />
            {!!luggage && (
              <Room
                icon={<LuggageIcon fill={theme.muted} width={14} height={14} />}
                count={luggage}
                label={t(texts.LuggageOfOption, [String(luggage)])}
              />
            )}
          </View>
          <Text textWithoutTranslation={detail} type="body-4" numberOfLines={2} tone="muted" />
        </View>
        <View style={theme.style('items-end')}>
          <Text textWithoutTranslation={fare} type="subhead-800" />
          {fareBefore && (
            <Text
              textWithoutTranslation={fareBefore}
              type="body-6"
              tone="muted"
              style={{ textDecorationLine: 'line-through' }}
            />
          )}
        </View>
      </Pressable>
      {children}
    </Animated.View>
  );
}
