/*
 * Lets a developer look up a remote key, edit its JSON and apply it, or take it back. Typing a key
 * and pressing a suggestion both run through `open`, which loads the current value into the
 * editor. "Apply" and "Take back" both run through `apply`, which passes a text to the controls
 * and shows whether they accepted it. The draft stays in this component until then.
 */
import { useState } from 'react';
import { Text, TextInput, View } from 'react-native';
import { isValidJsonString } from '@/app/log/safe-json-parse';
import { defaultConfigs } from '@/config/remote-defaults/default-configs';
import { tailwind } from '@/design/styling/utility-classes';
import { colors } from '@/design/tokens/colors';
import type { DevControls } from '../dev-controls';
import { Choices } from './Choices';
import { PanelButton } from './PanelButton';

/**
 * Valid JSON is laid out with two spaces of indent. Anything else is returned as it is, since
 * `JSON.parse` would throw on it.
 */
const wellSet = (text: string) =>
  isValidJsonString(text) ? JSON.stringify(JSON.parse(text), null, 2) : text;

const inputStyle = tailwind.style(
  'px-3 py-2 rounded-xl border border-neutral400 bg-white text-xs font-azeretMono-regular text-neutral900',
);

const SHOWN_KEYS = 8;
/**
 * Sorted once, so the suggestions come in alphabetical order.
 */
const keys = Object.keys(defaultConfigs).sort();

/** The keys that could be meant; none once one of them is written out. */
function suggestionsFor(written: string): Record<string, string> {
  const wanted = written.trim().toLowerCase();
  // An empty field is part of every key, so the first eight keys are shown before anything is
  // typed. Once a key is written in full, the list empties, even if longer keys contain it.
  const found = keys.includes(wanted) ? [] : keys.filter(key => key.includes(wanted)).slice(0, SHOWN_KEYS);
  return Object.fromEntries(found.map(key => [key, key]));
}

/** Sets the value of a key as an operator would, on this phone only. */
export function RemoteValueForm({ controls }: { controls: DevControls }) {
  const [key, setKey] = useState('');
  const [json, setJson] = useState('');
  const [outcome, setOutcome] = useState('');
  // An empty editor isn't reported as a problem, though "Apply" stays disabled for it.
  const problem = json.trim() && !isValidJsonString(json) ? 'This isn’t JSON yet' : '';

  const open = (text: string) => {
    setKey(text);
    setOutcome('');
    // The field keeps the text as typed, while the lookup ignores spaces around it.
    const current = controls.remoteValue(text.trim());
    // A key without a value leaves the editor alone, so a draft isn't wiped while the key is still
    // being typed.
    if (current) setJson(wellSet(current));
  };
  // "Take back" sends an empty text in place of JSON. The message in `done` appears only if the
  // controls accept the text; otherwise the refusal is shown.
  const apply = (text: string, done: string) =>
    setOutcome(controls.setRemoteValue(key.trim(), text) ? done : 'The value doesn’t fit this key');

  return (
    <View style={tailwind.style('gap-2')}>
      <TextInput
        testID="panel-remote-key"
        accessibilityLabel="Key"
        placeholderTextColor={colors.neutral700}
        placeholder="new_feature_flags"
        autoCapitalize="none"
        value={key}
        onChangeText={open}
        style={inputStyle}
      />
      <Choices options={suggestionsFor(key)} onChoose={open} />
      <TextInput
        testID="panel-remote-value"
        accessibilityLabel="Value"
        placeholderTextColor={colors.neutral700}
        placeholder={'{ "bangalore": { … } }'}
        autoCapitalize="none"
        multiline
        numberOfLines={16}
        value={json}
        onChangeText={text => {
          setJson(text);
          // The last outcome belongs to the text before this change. Left standing, "Applied"
          // would seem to speak of the new one.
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
