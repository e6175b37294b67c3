import { useState } from 'react';
import { Text, TextInput, View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { colors } from '@/design/tokens/colors';
import type { DevControls } from '../dev-controls';
import { PanelButton } from './PanelButton';

const isJson = (text: string) => {
  try {
    JSON.parse(text);
    return true;
  } catch {
    return false;
  }
};

const wellSet = (text: string) => (text && isJson(text) ? JSON.stringify(JSON.parse(text), null, 2) : text);

const inputStyle = tailwind.style(
  'px-3 py-2 rounded-xl border border-neutral400 bg-white text-xs font-azeretMono-regular text-neutral900',
);

/** Sets the value of a key as an operator would, on this phone only. */
export function RemoteValueForm({ controls }: { controls: DevControls }) {
  const [key, setKey] = useState('');
  const [json, setJson] = useState('');
  const [outcome, setOutcome] = useState('');
  const problem = json.trim() && !isJson(json) ? 'This isn’t JSON yet' : '';

  const apply = (text: string, done: string) =>
    setOutcome(controls.setRemoteValue(key.trim(), text) ? done : 'The value doesn’t fit this key');

  return (
    <View style={tailwind.style('gap-2')}>
      <TextInput
        testID="panel-remote-key"
        accessibilityLabel="Key"
        placeholderTextColor={colors.neutral600}
        placeholder="new_feature_flags"
        autoCapitalize="none"
        value={key}
        onChangeText={text => {
          setKey(text);
          setOutcome('');
          const current = controls.remoteValue(text.trim());
          if (current) setJson(wellSet(current));
        }}
        style={inputStyle}
      />
      <TextInput
        testID="panel-remote-value"
        accessibilityLabel="Value"
        placeholderTextColor={colors.neutral600}
        placeholder={'{ "bangalore": { … } }'}
        autoCapitalize="none"
        multiline
        numberOfLines={16}
        value={json}
        onChangeText={text => {
          setJson(text);
          setOutcome('');
        }}
        style={[inputStyle, problem ? tailwind.style('border-red600') : undefined]}
      />
      <Text
        accessibilityRole={problem ? 'alert' : undefined}
        style={tailwind.style('text-xs font-medium', problem ? 'text-red600' : 'text-neutral700')}
      >
        {problem || outcome || 'It counts on this phone until you take it back.'}
      </Text>
      <View style={tailwind.style('flex-row gap-2')}>
        <PanelButton
          isPrimary
          label="Apply"
          isDisabled={!key.trim() || !json.trim() || !!problem}
          onPress={() => apply(json, 'Applied')}
        />
        <PanelButton label="Take back" isDisabled={!key.trim()} onPress={() => apply('', 'Taken back')} />
      </View>
    </View>
  );
}
