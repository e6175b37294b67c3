import { type ReactNode, useEffect, useReducer, useState } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import type { MonitorEntry } from '@/app/log/app-monitor';
import { appNames } from '@/app/session/app-names';
import { languageNames } from '@/app/session/languages';
import { tailwind } from '@/design/styling/utility-classes';
import type { DevControls } from '../dev-controls';
import { networkConditions } from '../mock-backend/network-switch';
import { mockPhases, scenarios } from '../mock-backend/scenarios';

const cities = [
  'bangalore',
  'mumbai',
  'delhi',
  'chennai',
  'kolkata',
  'kochi',
  'hyderabad',
  'shillong',
  'amsterdam',
];
const SHOWN_EVENTS = 60;

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={tailwind.style('gap-2 mb-5')}>
    <Text style={tailwind.style('sub-body-700 text-neutral700')}>{title}</Text>
    <View style={tailwind.style('flex-row flex-wrap gap-1')}>{children}</View>
  </View>
);

const Choice = ({ label, isOn, onPress }: { label: string; isOn?: boolean; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={tailwind.style(
      'px-2 py-1 rounded-lg border border-neutral400',
      isOn ? 'bg-neutral900' : 'bg-white',
    )}
  >
    <Text style={tailwind.style('sub-body-500', isOn ? 'text-white' : 'text-neutral900')}>{label}</Text>
  </Pressable>
);

interface ChoicesProps<T extends string> {
  title: string;
  options: readonly T[];
  chosen?: T;
  onChoose: (option: T) => void;
}

const Choices = <T extends string>({ title, options, chosen, onChoose }: ChoicesProps<T>) => (
  <Section title={title}>
    {options.map(option => (
      <Choice key={option} label={option} isOn={option === chosen} onPress={() => onChoose(option)} />
    ))}
  </Section>
);

function EventList({ controls }: { controls: DevControls }) {
  const [events, setEvents] = useState<MonitorEntry[]>(() =>
    controls.events().filter(({ kind }) => kind === 'event'),
  );
  useEffect(() => {
    const stop = controls.onEvent(entry => {
      if (entry.kind === 'event') setEvents(list => [...list, entry].slice(-SHOWN_EVENTS));
    });
    return () => void stop();
  }, [controls]);
  return (
    <View style={tailwind.style('gap-1')}>
      <Text style={tailwind.style('sub-body-700 text-neutral700')}>Events</Text>
      {events.toReversed().map(event => (
        <Text key={event.id} style={tailwind.style('sub-body-500')}>
          {new Date(event.time).toLocaleTimeString()} {event.text}
        </Text>
      ))}
    </View>
  );
}

function Controls({ controls }: { controls: DevControls }) {
  const [, refresh] = useReducer((count: number) => count + 1, 0);
  useEffect(() => controls.subscribe(refresh), [controls]);
  const state = controls.getState();
  const then =
    <T,>(change: (value: T) => void) =>
    (value: T) => {
      change(value);
      refresh();
    };

  return (
    <>
      <Choices
        title="Scenario"
        options={Object.keys(scenarios) as (keyof typeof scenarios)[]}
        chosen={state.scenario}
        onChoose={then(controls.setScenario)}
      />
      <Choices title="Phase" options={mockPhases} chosen={state.phase} onChoose={then(controls.setPhase)} />
      <Section title="Drive">
        <Choice label="next phase" onPress={() => controls.advance()} />
        <Choice
          label="automatic"
          isOn={state.isDriving}
          onPress={() => then(controls.setDriving)(!state.isDriving)}
        />
      </Section>
      <Choices
        title="Network"
        options={networkConditions}
        chosen={state.network}
        onChoose={then(controls.setNetwork)}
      />
      <Choices
        title="Edition"
        options={appNames}
        chosen={state.edition}
        onChoose={then(controls.setEdition)}
      />
      <Choices title="City" options={cities} chosen={state.city} onChoose={then(controls.setCity)} />
      <Choices
        title="Language"
        options={languageNames}
        chosen={state.language}
        onChoose={then(controls.setLanguage)}
      />
      <EventList controls={controls} />
    </>
  );
}

/** Waits until the app in the phone offers its controls. */
function useControls(phone: Window): DevControls | undefined {
  const [controls, setControls] = useState<DevControls>();
  useEffect(() => {
    if (controls) return;
    const timer = setInterval(
      () => setControls((phone as Window & { riderDevtools?: DevControls }).riderDevtools),
      200,
    );
    return () => clearInterval(timer);
  }, [controls, phone]);
  return controls;
}

/** Drives the mock backend from beside the phone. */
export function DeveloperPanel({ phone }: { phone: Window }) {
  const controls = useControls(phone);
  return (
    <ScrollView
      style={[tailwind.style('bg-white rounded-2xl'), { width: 340, flexGrow: 0, height: '92vh' as never }]}
    >
      <View style={tailwind.style('p-4')}>{controls && <Controls controls={controls} />}</View>
    </ScrollView>
  );
}
