/*
 * Draws the stage's title, the options as a group of radio cards, and the button that books. It
 * keeps no state of its own: the selected id comes in from the parent, a press on a card only
 * reports that card's id, and the mark moves once the parent passes the new id back. Texts arrive
 * as keys with their arguments, while the price arrives ready to show.
 */
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { OpeningText } from '@/design/accessibility/OpeningText';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import type { DrawnPictureName } from '@/design/pictures/drawn-picture-names';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import type { TripMode } from '../search/pricing/pricing-item';
import { gateTexts } from './gate-texts';
import type { OptionCardBadge } from './trip-mode-badges';

/**
 * What one card shows. The id serves as the list key, is compared with the selected id and ends
 * the test ids, so two options in a list must not share one.
 */
export interface TripModeOption {
  id: TripMode;
  picture: DrawnPictureName;
  titleKey: AnyTextKey;
  subtitle: { textKey: AnyTextKey; args: readonly string[] };
  price: string;
  badges: readonly OptionCardBadge[];
}

/** On a small screen the options scroll, so that some of the map stays in sight. */
const LIST_SHARE = 0.55;
/**
 * The variants that have colours of their own. Another variant, or none, gets the plain fill and a
 * text without a tone.
 */
const signals = ['success', 'warning', 'info'] as const;

/**
 * The signal found sets both background and text: 'warning' gives bg-warningSoft and the tone
 * 'warning'. The icon and the emphasis are left out when they are missing or empty.
 */
function Badge({ label, variant, leadingIconUrl, emphasis, testID }: OptionCardBadge) {
  const theme = useTheme();
  const signal = signals.find(name => name === variant);
  return (
    <View
      testID={testID}
      style={theme.style(
        'flex-row items-center gap-1 px-2 py-1 rounded-full',
        signal ? `bg-${signal}Soft` : 'bg-fill',
      )}
    >
      {!!leadingIconUrl && <Image aria-hidden image={leadingIconUrl} style={theme.style('w-3 h-3')} />}
      <Text {...label} type="body-6" tone={signal} />
      {!!emphasis && <Text textWithoutTranslation={emphasis} type="body-7" tone={signal} />}
    </View>
  );
}

/**
 * One option as a radio button, with its badges wrapping below the subtitle. The border is equally
 * wide in both states and only changes colour, so selecting a card doesn't shift its contents.
 */
function SpecialZoneOptionCard({
  option,
  isSelected,
  onPress,
}: {
  option: TripModeOption;
  isSelected: boolean;
  onPress(): void;
}) {
  const theme = useTheme();
  const { id, picture, titleKey, subtitle, price, badges } = option;
  return (
    <Pressable
      testID={`choose_trip_mode_option_${id}`}
      eventName="choose_trip_mode_option"
      eventProps={{ id }}
      accessibilityRole="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={theme.style(
        'flex-row gap-3 p-3 rounded-2xl border-2',
        isSelected ? 'border-primary bg-page' : 'border-fill',
      )}
    >
      <View style={theme.style('w-16 h-[58px]')}>
        <DrawnPicture name={picture} />
      </View>
      <View style={theme.style('flex-1 gap-1')}>
        <View style={theme.style('flex-row flex-wrap justify-between gap-x-2')}>
          <Text textKey={titleKey} type="callout" />
          <Text testID={`fare_${id}`} textWithoutTranslation={price} type="callout" />
        </View>
        <Text {...subtitle} type="body-4" tone="muted" />
        <View style={theme.style('flex-row flex-wrap gap-1.5 pt-1')}>
          {badges.map(badge => (
            <Badge key={badge.label.textKey ?? badge.label.textWithoutTranslation} {...badge} />
          ))}
        </View>
      </View>
    </Pressable>
  );
}

interface ChooseTripModeViewProps {
  options: readonly TripModeOption[];
  /**
   * While this is undefined, no card is marked as checked.
   */
  selectedId?: TripMode;
  tierName?: string;
  /**
   * Puts the button into its loading state. The cards don't look at it.
   */
  isBooking: boolean;
  onSelect(id: TripMode): void;
  onConfirm(): void;
}

export function ChooseTripModeView({
  options,
  selectedId,
  tierName,
  isBooking,
  onSelect,
  onConfirm,
}: ChooseTripModeViewProps) {
  const theme = useTheme();
  // The inset goes below the button as padding, which keeps it clear of the system's bar at the
  // bottom edge.
  const { bottom } = useSafeAreaInsets();
  // Read through the hook, so the limit on the list follows a rotation or a resized window. At a
  // height of 800 the options get at most 440 and scroll beyond that.
  const { height } = useWindowDimensions();
  return (
    <View style={[theme.style('gap-3 px-4 pt-4'), { paddingBottom: bottom }]}>
      <OpeningText
        textKey={gateTexts.SelectAPickupOption}
        type="title-3"
        numberOfLines={2}
        accessibilityRole="header"
        level={1}
      />
      <ScrollView
        accessibilityRole="radiogroup"
        showsVerticalScrollIndicator={false}
        style={{ maxHeight: height * LIST_SHARE }}
        contentContainerStyle={theme.style('gap-3')}
      >
        {options.map(option => (
          <SpecialZoneOptionCard
            key={option.id}
            option={option}
            isSelected={option.id === selectedId}
            onPress={() => onSelect(option.id)}
          />
        ))}
      </ScrollView>
      <Button
        textKey="BookRideOf"
        args={[tierName]}
        testID="confirm_trip_mode"
        isLoading={isBooking}
        onPress={onConfirm}
      />
    </View>
  );
}
