/*
 * Lays out the whole panel: tabs on top, the open page below them, and the clock at the bottom.
 * `DeveloperPanel` gets the controls from the phone's window and draws nothing but its frame until
 * they are there. `Pages` then builds all the pages from them at each render and shows the one
 * whose name is open. That name lives both in the component and in the module, so it outlasts a
 * new mount.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { loadFonts } from '@/design/styling/load-fonts';
import { tailwind } from '@/design/styling/utility-classes';
import type { DevControls } from '../dev-controls';
import { ClockBar } from './ClockBar';
import { ControlsPage } from './ControlsPage';
import { EventsPage } from './EventsPage';
import { RemoteValueForm } from './RemoteValueForm';
import { StoriesPage } from './StoriesPage';
import { useDevControls } from './use-dev-controls';

/** The page that was opened last. It is kept here, since a reload of the phone mounts `Pages` anew. */
let lastPage = 'Try this';

/** A subject gets its page once a feature has given it controls. */
function pagesOf(controls: DevControls): Record<string, ReactNode> {
  // A page without sections is dropped here, so it gets no tab either.
  const bySubject = controls
    .pages()
    .filter(({ sections }) => Object.keys(sections).length > 0)
    .map(({ subject, sections }) => [subject, <ControlsPage key={subject} sections={sections} />]);
  // The order of the keys is the order of the tabs. Names must differ: a subject called "Values"
  // or "Analytics" would be replaced by the page below, and one called "Try this" would replace
  // the first page.
  return {
    'Try this': <StoriesPage controls={controls} />,
    ...Object.fromEntries(bySubject),
    Values: <RemoteValueForm controls={controls} />,
    Analytics: <EventsPage controls={controls} />,
  };
}

const Tab = ({ label, isOpen, onPress }: { label: string; isOpen: boolean; onPress: () => void }) => (
  <Pressable
    accessibilityRole="tab"
    aria-selected={isOpen}
    onPress={onPress}
    style={tailwind.style('h-8 px-2.5 rounded-xl justify-center', isOpen && 'bg-neutral900')}
  >
    <Text style={tailwind.style('text-xs font-semibold', isOpen ? 'text-white' : 'text-neutral700')}>
      {label}
    </Text>
  </Pressable>
);

function Pages({ controls }: { controls: DevControls }) {
  // A new mount starts from the page that was open before, not from the first one.
  const [page, setPage] = useState(lastPage);
  const pages = pagesOf(controls);
  const open = (next: string) => {
    // Both are needed: the variable survives when the component goes, and the state makes it draw
    // again. As the scroll view below has the page's name as its key, each newly opened page
    // starts at its top.
    lastPage = next;
    setPage(next);
  };
  return (
    <>
      <View
        accessibilityRole="tablist"
        style={tailwind.style('flex-row flex-wrap m-3 p-1 rounded-2xl bg-neutral200')}
      >
        {Object.keys(pages).map(name => (
          <Tab key={name} label={name} isOpen={name === page} onPress={() => open(name)} />
        ))}
      </View>
      <ScrollView key={page} contentContainerStyle={tailwind.style('px-5 pt-2 pb-5')}>
        {pages[page]}
      </ScrollView>
      <ClockBar controls={controls} />
    </>
  );
}

/** Drives the mock backend from beside the phone. */
export function DeveloperPanel({ phone }: { phone: Window }) {
  const controls = useDevControls(phone);
  // The fonts are loaded once per mount. `void` keeps the promise from being returned, since React
  // takes whatever an effect returns for its cleanup function.
  useEffect(() => void loadFonts(), []);
  return (
    <View style={tailwind.style('flex-1 bg-white rounded-3xl overflow-hidden')}>
      {controls && <Pages controls={controls} />}
    </View>
  );
}
