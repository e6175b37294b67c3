/*
 * Cards with a single setting: an on/off switch, with or without an explanation, and a dropdown.
 * Every value belongs to the caller, so a press only reports the wanted value and the card changes
 * once the new one is passed in. The switches share one row component, and the dropdown leaves
 * folding and display to OptionBar.
 */
import { Pressable } from '@/design/press/pressables';
import { Switch } from '@/design/selection/Switch';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import type { SafetyIcon } from '../art/safety-icons';
import { Card } from './Card';
import { Note } from './info-cards';
import { OptionBar } from './OptionBar';

interface ToggleProps {
  label: string;
  value: boolean;
  /**
   * Gets the opposite of the current value, not a press event.
   */
  onChange(value: boolean): void;
}

/** A switch with its label; all of the row takes the press. */
const RNSwitch = ({ label, value, onChange, eventName }: ToggleProps & { eventName: string }) => (
  <Pressable
    testID={eventName}
    eventName={eventName}
    eventProps={{ label }}
    accessibilityRole="switch"
    aria-checked={value}
    hitSlop={8}
    onPress={() => onChange(!value)}
    style={tailwind.style('flex-row items-center gap-3 min-h-8')}
  >
    <Text textWithoutTranslation={label} type="subhead-1" style={tailwind.style('flex-1')} />
    <Switch isOn={value} activeColor="#4CAF50" />
  </Pressable>
);

/**
 * Label and switch only. The event name is fixed, so several of these on a page share a test id
 * and differ only by the label in their event.
 */
export const ToggleSetting = (toggle: ToggleProps) => (
  <Card>
    <RNSwitch {...toggle} eventName="toggle-setting" />
  </Card>
);

/**
 * The icon belongs to the notification box and isn't shown without it.
 */
interface ToggleCardProps extends ToggleProps {
  description: string;
  showNotificationBox?: boolean;
  notificationText?: string;
  icon?: SafetyIcon;
}

/**
 * The properties not named here are those of the switch and are passed on together. If the box is
 * on and its text equals the description, only the box shows it; if the texts differ, both appear.
 */
export const ToggleCard = ({
  description,
  showNotificationBox,
  notificationText = '',
  icon,
  ...toggle
}: ToggleCardProps) => (
  <Card>
    <RNSwitch {...toggle} eventName="toggle-card" />
    {/* The box may hold the description itself, which is then said only once. */}
    {!(showNotificationBox && notificationText === description) && (
      <Text textWithoutTranslation={description} type="body" tone="muted" />
    )}
    {showNotificationBox && <Note icon={icon} text={notificationText} />}
  </Card>
);

interface DropdownCardProps {
  value: string;
  /**
   * Either kind of label will do. The text key wins when both are given, and with neither the
   * option's text is empty.
   */
  options: readonly { value: string; label?: string; labelTextKey?: AnyTextKey }[];
  onChange(value: string): void;
  visibility?: boolean;
}

/**
 * A value that no option has is shown as the first option: with options a and b, a stored "x"
 * displays a. This is display only, as onChange isn't called and the caller keeps its old value
 * until the user picks. An empty list gives undefined, which OptionBar accepts.
 */
export function DropdownCard({ value, options, onChange, visibility = true }: DropdownCardProps) {
  const t = useTranslate();
  if (!visibility) return null;
  return (
    <OptionBar
      id="dropdown-card"
      role="combobox"
      value={(options.find(option => option.value === value) ?? options[0])?.value}
      options={options.map(({ value, label = '', labelTextKey }) => ({
        value,
        label: labelTextKey ? t(labelTextKey) : label,
      }))}
      onChange={onChange}
    />
  );
}
