import { useState } from 'react';
import { View } from 'react-native';
import { Dropdown } from '@/design/dropdown/Dropdown';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { SelectionList } from '@/design/selection/SelectionList';
import { tailwind } from '@/design/styling/utility-classes';
import { colors } from '@/design/tokens/colors';
import { Specimens } from '../Specimens';

const cities = ['Bengaluru', 'Chennai', 'Kochi', 'Kolkata', 'Mumbai', 'Shillong'].map(label => ({
  label,
  value: label.toLowerCase(),
}));
const choices = ['Female', 'Male', 'Other', 'Prefer not to say'];
const nothing = () => undefined;

export function Forms() {
  const [city, setCity] = useState<string>();
  return (
    <>
      <Specimens title="Input">
        <InputField
          type="secondary"
          placeholder="Where to?"
          prefix={<LineIcon name="search" size={20} color={colors.neutral600} />}
        />
        <InputField type="secondary" defaultValue="Asha Rao" />
        <InputField type="secondary" defaultValue="asha@" hasError />
        <InputField type="secondary" placeholder="Can’t be changed" editable={false} />
      </Specimens>
      <View style={{ zIndex: 10 }}>
        <Specimens title="Dropdown">
          <Dropdown items={cities} value={city} onChoose={setCity} placeholderTextKey="SelectCountry" />
          <Dropdown items={[]} onChoose={nothing} testID="empty-dropdown" errorTextKey="Somethingwentwrong" />
        </Specimens>
      </View>
      <Specimens title="Selection list">
        <SelectionList label="Gender" optionArray={choices} onSelect={nothing} isSelected selectedIndex={1} />
        <View style={tailwind.style('mt-2')}>
          <SelectionList optionArray={choices.slice(0, 2)} onSelect={nothing} disabled />
        </View>
      </Specimens>
    </>
  );
}
