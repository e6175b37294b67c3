/*
 * Supplies the parts of a search header: a text input, buttons to clear it and to leave, and the
 * destination field that joins input and clear button. The destination field keeps no text of its
 * own. From the value and filters that it is given it works out whether to show a filter's hint,
 * the animated line of suggestions or neither. Its remaining props pass through to the input,
 * typing events among them.
 */
import type { Ref } from 'react';
import { TextInput, type TextInputProps, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSearchTextCycleAnimation } from '@/design/motion/use-search-text-cycle-animation';
import { Pressable } from '@/design/press/pressables';
import { usePressFeedback } from '@/design/press/use-press-feedback';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import type { SearchFilter, SearchFilters } from '../network/search/search-filters';
import { searchTexts } from './search-texts';

/**
 * Shown exactly as written, without passing through t, unlike the hints of the filters below.
 */
const DESTINATION_PLACEHOLDER_CYCLE = [
  'Where are you going?',
  'Search "Bus Routes"',
  'Search "Bus Stops"',
  'Search "Metro Stations"',
  'Search "Suburban Stations"',
];

/**
 * As a Record over SearchFilter, this won't compile if a filter is added without a hint.
 */
const destinationPlaceholderOfFilter: Record<SearchFilter, TextKey> = {
  Destination: searchTexts.TransitSearchForPlace,
  'Bus No.': searchTexts.TransitSearchForBus,
  'Bus Stops': searchTexts.TransitSearchForBusStop,
  'Metro Stations': searchTexts.TransitSearchForMetro,
  'Suburban Stations': searchTexts.TransitSearchForSuburban,
};

/**
 * Laid over the class styles: no outline on the web when focused, no line height from the text
 * class, and leave to shrink below the content's width in a row.
 */
const plain = { outlineWidth: 0, lineHeight: undefined, minWidth: 0 };

/**
 * The ref is treated as an ordinary prop and reaches the TextInput through the spread.
 */
type InputProps = TextInputProps & { ref?: Ref<TextInput> };

/**
 * The defaults stand before the spread, so a caller can override any of them. The style is taken
 * out and put last in the list instead, so it adds to the base look rather than replacing it.
 */
export function SearchInput({ style, ...input }: InputProps) {
  const theme = useTheme();
  return (
    <TextInput
      placeholderTextColor={theme.muted}
      autoCorrect={false}
      autoCapitalize="none"
      allowFontScaling={false}
      returnKeyType="search"
      {...input}
      style={[theme.style('p-0 subhead-2 text-text'), plain, style]}
    />
  );
}

/**
 * The testID is also the name of the reported event, so renaming one renames the other.
 */
export function ClearButton({ labelKey, ...button }: { labelKey: TextKey; testID: string; onPress(): void }) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <Pressable
      {...button}
      eventName={button.testID}
      accessibilityRole="button"
      accessibilityLabel={t(labelKey)}
      style={theme.style('w-11 h-11 items-center justify-center')}
    >
      <LineIcon name="close" size={18} color={theme.muted} />
    </Pressable>
  );
}

/**
 * Reports its presses under eventName where one is given, otherwise under the testID.
 */
export function CloseSearchButton(button: { testID: string; eventName?: string; onPress(): void }) {
  const theme = useTheme();
  const t = useTranslate();
  const { pressHandlers, pressStyle } = usePressFeedback();
  return (
    <Pressable
      {...button}
      eventName={button.eventName ?? button.testID}
      {...pressHandlers}
      accessibilityRole="button"
      accessibilityLabel={t('Back')}
      accessibilityHint={t(searchTexts.TransitCloseSearchHint)}
    >
      <Animated.View style={[theme.style('w-11 h-11 items-center justify-center'), pressStyle]}>
        <LineIcon name="arrow-left" color={theme.text} />
      </Animated.View>
    </Pressable>
  );
}

/** Lies over the empty field and names what can be searched for. */
function CyclingDestinationPlaceholder() {
  // Touches pass through to the input beneath, and screen readers skip this text, since the field
  // has a label of its own. The cycle belongs to this component and is gone once the field stops
  // rendering it.
  const theme = useTheme();
  const { displayedText, textOpacity } = useSearchTextCycleAnimation(DESTINATION_PLACEHOLDER_CYCLE, true);
  const fading = useAnimatedStyle(() => ({ opacity: textOpacity.get() }));
  return (
    <Animated.View
      aria-hidden
      pointerEvents="none"
      style={[theme.style('absolute inset-0 justify-center'), fading]}
    >
      <Text textWithoutTranslation={displayedText} type="subhead-2" tone="muted" numberOfLines={1} />
    </Animated.View>
  );
}

interface DestinationFieldProps extends InputProps {
  testID: string;
  /**
   * Required here, though optional for a TextInput, because both the cycling hint and the clear
   * button depend on knowing whether there is text.
   */
  value: string;
  filters: SearchFilters;
  /** The changing hint stops while another screen is in front. */
  isInFront: boolean;
  onClear(): void;
}

/** The field in which the rider types where to go. Its hint follows the first filter. */
export function DestinationField({ filters, isInFront, onClear, ...input }: DestinationFieldProps) {
  const theme = useTheme();
  const t = useTranslate();
  // Takes the first filter that iterating yields, or undefined when there is none. With several
  // switched on, the others don't affect the hint.
  const [filter] = filters;
  const destinationPlaceholder = filter ? t(destinationPlaceholderOfFilter[filter]) : '';
  // With a filter the input's own placeholder does the work, and typed text would lie under the
  // overlay, so either one removes it. So does another screen in front, even while the field is
  // empty.
  const showCyclingPlaceholder = isInFront && !filter && !input.value;
  const showClearDestination = !!input.value;
  return (
    <View style={theme.style('flex-1 flex-row items-center')}>
      <View style={theme.style('flex-1')}>
        <SearchInput
          {...input}
          autoFocus
          accessibilityLabel={t(searchTexts.TransitSearchField)}
          placeholder={destinationPlaceholder}
          style={theme.style('h-13')}
        />
        {showCyclingPlaceholder && <CyclingDestinationPlaceholder />}
      </View>
      {showClearDestination && (
        <ClearButton
          testID={`${input.testID}_clear`}
          labelKey={searchTexts.TransitClearSearch}
          onPress={onClear}
        />
      )}
    </View>
  );
}
