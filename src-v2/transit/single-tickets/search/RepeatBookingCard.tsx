/*
 * Draws one ride as a card that can be pressed: a mode tile, the stops, and a price or an arrow.
 * Metro rides show only their destination, while other rides show both ends. The card keeps no
 * state and reports a press without arguments, so the caller must bind the ride to `onPress`.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { spokenFare } from '../../legs/passengers/passenger-texts';
import { readable } from '../../live/engine/legs/leg-descriptions';
import { ModeTile } from '../../modes/ModeIcon';
import { modeTexts } from '../../modes/mode-texts';
import { typeOfVehicle } from '../../modes/modes';
import { railTexts as texts } from '../rail/rail-texts';

/**
 * Serves as both the test ID and the event name of the card, so a change here affects tests and
 * analytics alike. The two IDs differ only in their last character.
 */
const METRO_CARD = '3504291b-0a52-482b-b5d1-78f82887c52a';
const OTHER_CARD = '3504291b-0a52-482b-b5d1-78f82887c52b';

interface RepeatBookingCardProps {
  stationText: string;
  busStopText: string;
  /**
   * Zero or less counts as unknown: the card then shows an arrow, and the spoken label is just the
   * two names.
   */
  price: number;
  /**
   * Only exactly 'METRO' gives the metro layout. A mode without a known vehicle type gets the
   * train tile.
   */
  mode: string;
  /**
   * Shows the arrow in place of the price, even if there is one.
   */
  isFallback: boolean;
  onPress(): void;
}

/** A ride as the rider has bought it before. */
export function RepeatBookingCard({
  stationText,
  busStopText,
  price,
  mode,
  isFallback,
  onPress,
}: RepeatBookingCardProps) {
  const t = useTranslate();
  const theme = useTheme();
  const isMetro = mode === 'METRO';
  const id = isMetro ? METRO_CARD : OTHER_CARD;
  const spoken = isMetro ? texts.RepeatMetroBookingSpoken : texts.RepeatBookingSpoken;
  // These forms are for the eye only; the spoken label uses the names as given. The metro layout
  // also drops the first ' Metro' from the destination, so 'Central Metro' reads 'Central', as the
  // line below it already says what kind of station it is.
  const [from, to] = [readable(stationText), readable(busStopText)];
  return (
    <Pressable
      testID={id}
      eventName={id}
      accessibilityRole="button"
      accessibilityLabel={
        price > 0
          ? t(spoken, [stationText, busStopText, spokenFare(price)])
          : `${stationText} → ${busStopText}`
      }
      onPress={onPress}
      style={theme.style('h-16 flex-row items-center gap-3 px-3 rounded-2xl border border-line bg-surface')}
    >
      <ModeTile type={typeOfVehicle(mode) ?? 'train'} size={36} />
      {isMetro ? (
        // All of them begin at the station that the title names. A name of two
        // lines leaves no room for the third.
        <View style={theme.style('flex-1 max-w-52 max-h-10 overflow-hidden')}>
          <Text textWithoutTranslation={to?.replace(' Metro', '')} type="callout-2" numberOfLines={2} />
          <Text textKey={modeTexts.MetroStation} type="body-4" tone="muted" numberOfLines={1} />
        </View>
      ) : (
        <View style={theme.style('flex-1 max-w-52')}>
          <Text textWithoutTranslation={from} type="callout-2" numberOfLines={1} />
          <Text textWithoutTranslation={`→ ${to}`} type="callout-2" numberOfLines={1} />
        </View>
      )}
      {!isFallback && price > 0 ? (
        <Text textWithoutTranslation={amountText(price)} type="callout-2" />
      ) : (
        <LineIcon name="arrow-right" size={18} color={theme.muted} />
      )}
    </Pressable>
  );
}
