/*
 * Shows a set of options with one marked at most, and reports a press by the option's position.
 * `SelectionList` turns text keys or texts into one array of options and gives `Option` an index,
 * the selected flag and one shared callback. A press stores the index in state, which moves the
 * mark on the next render, and then hands the same index to the caller.
 */
import { useState } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { type AnyTextKey, useGlimraTranslation } from '@/i18n/translate';
import { Pressable } from '../press/pressables';
import { Dot, UnFilled } from '../selection/RadioIcons';
import { tailwind } from '../styling/utility-classes';
import { Text } from '../text/Text';
import { ListItem } from './ListItem';

const EVENT = 'b1f5a3de-6d0c-4f0c-9a53-3f0d7c1c2e94';

interface OptionProps {
  index: number;
  text?: string;
  textKey?: AnyTextKey;
  isSelected: boolean;
  disabled: boolean;
  onSelect: (index: number) => void;
}

/**
 * The selected state goes out twice: through the look of the `ListItem`, and through
 * `aria-checked` for screen readers. Title and spoken label come from the same key and text, so
 * they agree.
 */
function Option({ index, text, textKey, isSelected, disabled, onSelect }: OptionProps) {
  return (
    <Pressable
      onPress={() => onSelect(index)}
      disabled={disabled}
      testID={`${EVENT}-${index}`}
      eventName={EVENT}
      eventProps={{ index }}
      accessibilityRole="radio"
      aria-checked={isSelected}
      accessibilityLabel={useGlimraTranslation(textKey, undefined, text)}
      style={tailwind.style('w-full')}
    >
      <ListItem
        style="Boxed"
        state={isSelected ? 'Active' : 'Default'}
        title={text}
        titleTextKey={textKey}
        showLeadingIcon
        leadingIcon={isSelected ? <Dot /> : <UnFilled />}
      />
    </Pressable>
  );
}

interface SelectionListProps {
  /** The options as text keys; they win over `optionArray`. */
  optionArrayTextKeys?: readonly AnyTextKey[];
  optionArray?: readonly string[];
  onSelect: (index: number) => void;
  /** The option that is chosen at first. Counts only if `isSelected` is set. */
  selectedIndex?: number;
  isSelected?: boolean;
  label?: string;
  labelTextKey?: AnyTextKey;
  labelStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  disabled?: boolean;
  /**
   * Options are full width inside a wrapping row, so each takes a row of its own and this becomes
   * the gap between the rows.
   */
  separatorHeight?: number;
}

/**
 * One choice of several. The list keeps the choice itself; to change it from outside, mount the list anew.
 */
export function SelectionList({
  optionArrayTextKeys,
  optionArray = [],
  onSelect,
  selectedIndex = -1,
  isSelected = false,
  label,
  labelTextKey,
  labelStyle,
  style,
  disabled = false,
  separatorHeight = 8,
}: SelectionListProps) {
  // Without `isSelected` the state starts at -1, which matches no index: `selectedIndex` 1 alone
  // marks nothing.
  const [chosen, setChosen] = useState(isSelected ? selectedIndex : -1);
  // An option holds a single member, `textKey` or `text`. It is spread into `Option`, and its
  // value is also the React key, so values must differ within a list. An empty array of keys still
  // wins, because `??` passes over null and undefined only.
  const options = optionArrayTextKeys?.map(textKey => ({ textKey })) ?? optionArray.map(text => ({ text }));
  // Choosing the marked option again isn't filtered out: the caller is told once more.
  const choose = (index: number) => {
    setChosen(index);
    onSelect(index);
  };
  const heading = useGlimraTranslation(labelTextKey, undefined, label);

  // The caller's style comes after the dimming, so an opacity given there replaces the 0.5.
  return (
    <View style={[disabled && { opacity: 0.5 }, style]}>
      {heading !== '' && (
        <Text textWithoutTranslation={heading} type="body-7" style={[tailwind.style('mb-2'), labelStyle]} />
      )}
      <View
        accessibilityRole="radiogroup"
        accessibilityLabel={heading || undefined}
        style={[tailwind.style('flex-row flex-wrap'), { rowGap: separatorHeight }]}
      >
        {options.map((option, index) => (
          <Option
            key={Object.values(option)[0]}
            {...option}
            index={index}
            isSelected={index === chosen}
            disabled={disabled}
            onSelect={choose}
          />
        ))}
      </View>
    </View>
  );
}
