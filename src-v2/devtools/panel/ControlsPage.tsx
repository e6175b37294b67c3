/*
 * Turns the controls that features hand to the panel into switches, choices, readouts, codes and
 * buttons. `ControlsPage` makes a section of each title, and `Control` picks the widget by the
 * `kind` of the control. Values stay in the controls themselves: a widget reads through
 * `usePhoneValue`, writes through `set` and then reads again.
 */
import { Text, View } from 'react-native';
import { QrCode } from '@/design/qr/QrCode';
import { tailwind } from '@/design/styling/utility-classes';
import type { Choice, PanelControl, Switch } from '../mock-backend/panel-controls';
import { Choices } from './Choices';
import { PanelButton } from './PanelButton';
import { Section } from './Section';
import { SwitchRow } from './SwitchRow';
import { usePhoneValue } from './use-dev-controls';

function SwitchControl({ control }: { control: Switch }) {
  const [isOn, refresh] = usePhoneValue(control.get);
  const change = (next: boolean) => {
    control.set(next);
    // Setting the control doesn't itself tell this component, so the value is read again right
    // after it. The order matters: a refresh before `set` would read the old value.
    refresh();
  };
  return <SwitchRow label={control.label} hint={control.hint} isOn={isOn} onChange={change} />;
}

/**
 * It works like the switch above, but with one of several named options. The label may be missing,
 * in which case only the pills are drawn.
 */
function ChoiceControl({ control }: { control: Choice }) {
  const [chosen, refresh] = usePhoneValue(control.get);
  const choose = (option: string) => {
    control.set(option);
    refresh();
  };
  return (
    <View style={tailwind.style('gap-2 py-1')}>
      {!!control.label && (
        <Text style={tailwind.style('text-sm font-medium text-neutral900')}>{control.label}</Text>
      )}
      <Choices options={control.options} chosen={chosen} onChoose={choose} />
    </View>
  );
}

function Readout({ read }: { read: () => readonly string[] }) {
  // The lines are joined into one string, which equals the last one as long as no line has
  // changed; a fresh array never would. An empty list joins to an empty text, and "Nothing yet" is
  // shown.
  const [text] = usePhoneValue(() => read().join('\n'));
  return (
    <Text
      selectable
      style={tailwind.style('p-3 rounded-xl bg-neutral200 text-xs leading-5 font-medium text-neutral900')}
    >
      {text || 'Nothing yet'}
    </Text>
  );
}

/**
 * The white padding keeps a margin round the code, which scanners need to find its edges. The
 * title also serves as the key in the list, so the titles within one control have to differ.
 */
const CodeRow = ({ title, text, value }: { title: string; text: string; value: string }) => (
  <View style={tailwind.style('flex-row items-center gap-3 py-2')}>
    <View style={tailwind.style('p-2 bg-white')}>
      <QrCode value={value} size={72} />
    </View>
    <View style={tailwind.style('flex-1')}>
      <Text selectable style={tailwind.style('text-sm font-semibold text-neutral900')}>
        {title}
      </Text>
      <Text style={tailwind.style('text-xs font-medium text-neutral700')}>{text}</Text>
    </View>
  </View>
);

function Control({ control }: { control: PanelControl }) {
  // A button returns before the full-width wrapper below, and so can share a wrapping row with its
  // neighbours. Any other kind takes a whole row. `void` drops what `press` returns, so the panel
  // doesn't wait for it.
  if (control.kind === 'button')
    return <PanelButton label={control.label} onPress={() => void control.press()} />;
  return (
    <View style={tailwind.style('w-full')}>
      {control.kind === 'switch' && <SwitchControl control={control} />}
      {control.kind === 'choice' && <ChoiceControl control={control} />}
      {control.kind === 'readout' && <Readout read={control.get} />}
      {control.kind === 'codes' && control.codes.map(code => <CodeRow key={code.title} {...code} />)}
    </View>
  );
}

/** The switches of one subject. Buttons that follow one another share a row. */
export const ControlsPage = ({ sections }: { sections: Record<string, PanelControl[]> }) =>
  Object.entries(sections).map(([title, controls]) => (
    <Section key={title} title={title}>
      <View style={tailwind.style('flex-row flex-wrap gap-2')}>
        {controls.map((control, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a section's controls never change
          <Control key={place} control={control} />
        ))}
      </View>
    </Section>
  ));
