/*
 * Shows the chosen item's label, or a placeholder, in a field and mounts `DropdownList` below it
 * while open. The caller owns the value; this component keeps only whether the list is open. Taps
 * on the field, a choice and the back press all go through `toggle`, which keeps the state, the
 * animation and the screen reader in step.
 */
import { useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { type AnyTextKey, useGlimraTranslation, useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { ChevronDownIcon } from './ChevronDownIcon';
import { type DropdownItem, DropdownList } from './DropdownList';

interface DropdownProps {
  labelTextKey?: AnyTextKey;
  items: readonly DropdownItem[];
  /**
   * Matched against the items' values. If none matches, the placeholder shows in a muted colour.
   */
  value?: string;
  onChoose: (value: string) => void;
  placeholderTextKey?: AnyTextKey;
  /**
   * Besides the message below, it gives the border the danger colour, which takes precedence over
   * the colour of an open field.
   */
  errorTextKey?: AnyTextKey;
  /** Called on each tap of the field. */
  onPress?: () => void;
  testID?: string;
}

/** A field that opens a list of choices below itself. */
export function Dropdown({
  labelTextKey,
  items,
  value,
  onChoose,
  placeholderTextKey,
  errorTextKey,
  onPress,
  testID = 'dropdown',
}: DropdownProps) {
  const theme = useTheme();
  const t = useTranslate();
  const [isExpanded, setIsExpanded] = useState(false);
  // Runs from 0 to 1 and drives the list's height and opacity and the chevron's turn, while
  // `isExpanded` decides whether the list is mounted.
  const expansion = useSharedValue(0);
  const list = useRef<View>(null);
  const label = useGlimraTranslation(labelTextKey);
  const placeholder = useGlimraTranslation(placeholderTextKey);
  const chosen = items.find(item => item.value === value)?.label;

  // `isExpanded` is the value from before the tap throughout this function, so true here means
  // that the list is closing.
  const toggle = () => {
    expansion.set(withTiming(isExpanded ? 0 : 1));
    setIsExpanded(!isExpanded);
    screenReader.announce(t(isExpanded ? 'Collapsed' : 'Expanded'));
    // The list mounts only with the render that follows, so its ref is still empty now. The next
    // frame gives it time to appear, and the check covers a list that has not appeared or is gone
    // again.
    if (!isExpanded) requestAnimationFrame(() => list.current && screenReader.moveFocusTo(list.current));
  };
  // Gives true for the press that closes the list and false when there was nothing to close.
  useDebounceBackPress(() => {
    if (isExpanded) toggle();
    return isExpanded;
  });
  // Half open, at 0.5, the chevron stands at 90 degrees; fully open it points up.
  const turning = useAnimatedStyle(() => ({ transform: [{ rotate: `${expansion.get() * 180}deg` }] }));

  return (
    <View style={{ zIndex: isExpanded ? 11 : 10 }}>
      {label !== '' && (
        <Text textWithoutTranslation={label} type="body-1" tone="muted" style={theme.style('mb-2')} />
      )}
      <View>
        <Pressable
          onPress={() => {
            Keyboard.dismiss();
            // Runs before the toggle, on closing taps as well as opening ones, but not when a
            // choice or the back press closes the list.
            onPress?.();
            toggle();
          }}
          testID={testID}
          eventName={testID}
          accessibilityRole="combobox"
          accessibilityLabel={[label, chosen ?? placeholder].filter(Boolean).join(', ')}
          aria-expanded={isExpanded}
          style={[
            theme.style('flex-row items-center px-4 h-14 rounded-2xl border bg-surface'),
            {
              borderColor: (errorTextKey && theme.danger) || (isExpanded ? theme.primary : theme.line),
            },
          ]}
        >
          <Text
            textWithoutTranslation={chosen ?? placeholder}
            type="body-2"
            numberOfLines={1}
            style={theme.style('flex-1', !chosen && 'text-muted')}
          />
          <Animated.View style={turning}>
            <ChevronDownIcon color={theme.muted} size={14} />
          </Animated.View>
        </Pressable>
        {isExpanded && (
          <DropdownList
            ref={list}
            items={items}
            value={value}
            expansion={expansion}
            onChoose={item => {
              // Also called when the item was already chosen. The list closes in either case.
              onChoose(item.value);
              toggle();
            }}
          />
        )}
      </View>
      {errorTextKey && (
        <Text textKey={errorTextKey} type="body-4" tone="danger" style={{ marginTop: 2, marginStart: 2 }} />
      )}
    </View>
  );
}
