/*
 * Shows the input controls in their usual, faulty and disabled states. The fields keep their own
 * text, since they get at most a `defaultValue`, while the first dropdown and the switches are
 * driven by state held here. Nothing that is entered is stored, so it is gone once the page
 * unmounts.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { FieldError } from '@/design/inputs/FieldError';
import { InputField } from '@/design/inputs/InputField';
import { Pressable } from '@/design/press/pressables';
import { Switch } from '@/design/selection/Switch';
import { Dropdown } from '@/design/spare/Dropdown';
import { SelectionList } from '@/design/spare/SelectionList';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { Specimens } from '../Specimens';

/**
 * The value is the label in lower case: 'Kochi' becomes `{ label: 'Kochi', value: 'kochi' }`.
 */
const cities = ['Bengaluru', 'Chennai', 'Kochi', 'Kolkata', 'Mumbai', 'Shillong'].map(label => ({
  label,
  value: label.toLowerCase(),
}));
/**
 * The first list marks index 1, 'Male'. The disabled one gets `slice(0, 2)`, which is 'Female' and
 * 'Male'.
 */
const choices = ['Female', 'Male', 'Other', 'Prefer not to say'];
const nothing = () => undefined;

/**
 * The row takes the press and carries the role and checked state for screen readers; `Switch` is
 * only told what to show.
 */
function SwitchRow({ label, disabled = false }: { label: string; disabled?: boolean }) {
  // `disabled` sets just the starting value: the enabled row starts on, the disabled one off,
  // where it stays because its presses are not handled.
  const [isOn, setIsOn] = useState(!disabled);
  return (
    <Pressable
      testID="switch-row"
      eventName="switch-row"
      accessibilityRole="switch"
      aria-checked={isOn}
      disabled={disabled}
      onPress={() => setIsOn(!isOn)}
      style={tailwind.style('flex-row items-center gap-3 min-h-12', disabled && 'opacity-50')}
    >
      <Text textWithoutTranslation={label} type="subhead-4" style={tailwind.style('flex-1')} />
      <Switch isOn={isOn} />
    </Pressable>
  );
}

export function Forms() {
  const theme = useTheme();
  // Undefined until a city is chosen, so the dropdown starts without a selection.
  const [city, setCity] = useState<string>();
  // The dropdowns' wrapper has a `zIndex` of 10, because later siblings are otherwise painted over
  // earlier ones and the sections below would cover an opened list. The second dropdown has no
  // items and an error text, to show that state as well.
  return (
    <>
      <Specimens title="Input">
        <InputField
          type="secondary"
          placeholder="Where to?"
          prefix={<LineIcon name="search" size={20} color={theme.faint} />}
        />
        <InputField type="secondary" accessibleLabel="Name" defaultValue="Asha Rao" />
        <InputField type="secondary" accessibleLabel="E-mail" defaultValue="asha@" hasError />
        <FieldError error={{ text: 'This address isn’t whole' }} />
        <InputField type="secondary" placeholder="Can’t be changed" editable={false} />
      </Specimens>
      <View style={{ zIndex: 10 }}>
        <Specimens title="Dropdown">
          <Dropdown items={cities} value={city} onChoose={setCity} placeholderTextKey="SelectCountry" />
          <Dropdown
            items={[]}
            onChoose={nothing}
            testID="empty-dropdown"
            placeholderTextKey="SelectCountry"
            errorTextKey="Somethingwentwrong"
          />
        </Specimens>
      </View>
      <Specimens title="Switch">
        <SwitchRow label="Share my trips at night" />
        <SwitchRow label="Not offered here" disabled />
      </Specimens>
      <Specimens title="Selection list">
        <SelectionList label="Gender" optionArray={choices} onSelect={nothing} isSelected selectedIndex={1} />
        <View style={theme.style('mt-2')}>
          <SelectionList optionArray={choices.slice(0, 2)} onSelect={nothing} disabled />
        </View>
      </Specimens>
    </>
  );
}
