/*
 * A dropdown that unfolds in place, pushing down what follows instead of floating over it. The
 * caller owns the chosen value and gets changes through onChange; the component itself remembers
 * only whether it is open. Both the bar and the options go through toggle, so folding is announced
 * to screen readers either way.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';

interface OptionBarProps<Value> {
  options: readonly { label: string; value: Value }[];
  /**
   * A value that matches no option, or undefined, leaves the bar's text empty and no option
   * marked.
   */
  value: Value | undefined;
  onChange(value: Value): void;
  /**
   * Used as test id and as event name of the bar. The options don't include it in theirs, so two
   * open bars with equal values share test ids.
   */
  id: string;
  role: 'button' | 'combobox';
  /** What the option is for, where there are several bars alike. */
  subject?: string;
}

/** The chosen option, which unfolds into all of them. */
export function OptionBar<Value extends string>({
  options,
  value,
  onChange,
  id,
  role,
  subject,
}: OptionBarProps<Value>) {
  const theme = useTheme();
  const t = useTranslate();
  const [isOpen, setIsOpen] = useState(false);
  // Also the first part of the spoken label: label "Daily" with subject "Reminder" is read as
  // "Daily, Reminder". Empty parts are dropped, so no stray comma is left.
  const label = options.find(option => option.value === value)?.label ?? '';
  function toggle() {
    // isOpen still holds the state before the press, so an open bar announces that it is
    // collapsing.
    screenReader.announce(t(isOpen ? 'Collapsed' : 'Expanded'));
    setIsOpen(!isOpen);
  }

  return (
    <View style={theme.style('rounded-xl border border-line bg-surface overflow-hidden')}>
      <Pressable
        testID={id}
        eventName={id}
        accessibilityRole={role}
        accessibilityLabel={[label, subject].filter(Boolean).join(', ')}
        aria-expanded={isOpen}
        onPress={toggle}
        style={theme.style(
          'flex-row items-center gap-2 min-h-12 px-3 py-2',
          isOpen && 'border-b border-line',
        )}
      >
        <Text textWithoutTranslation={label} type="body-1" style={theme.style('flex-1')} />
        <View style={isOpen && { transform: [{ rotate: '180deg' }] }}>
          <LineIcon name="chevron-down" size={20} color={theme.muted} />
        </View>
      </Pressable>
      {isOpen &&
        options.map(option => {
          // Values are compared with === and also serve as React keys, so each may occur only once
          // among the options.
          const isChosen = option.value === value;
          return (
            <Pressable
              key={option.value}
              testID={`option-${option.value}`}
              eventName="option"
              eventProps={{ value: option.value }}
              accessibilityRole="radio"
              aria-checked={isChosen}
              onPress={() => {
                // Called even when the chosen option is pressed again, so callers must cope with
                // an unchanged value. The toggle after it folds the list, which is open whenever
                // an option can be pressed.
                onChange(option.value);
                toggle();
              }}
              style={theme.style('justify-center min-h-12 px-3 py-2', isChosen && 'bg-infoSoft')}
            >
              <Text
                textWithoutTranslation={option.label}
                type={isChosen ? 'body-1' : 'body'}
                tone={isChosen ? 'info' : 'text'}
              />
            </Pressable>
          );
        })}
    </View>
  );
}
