import { useEffect, useState } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { loadFonts } from '@/design/styling/load-fonts';
import { tailwind } from '@/design/styling/utility-classes';
import { EventsPage } from './EventsPage';
import { PhonePage } from './PhonePage';
import { RemoteValueForm } from './RemoteValueForm';
import { RidePage } from './RidePage';
import { useDevControls } from './use-dev-controls';

const pages = ['Ride', 'Phone', 'Values', 'Events'] as const;
type Page = (typeof pages)[number];
/** The panel starts anew whenever the phone does. */
let lastPage: Page = 'Ride';

const Tab = ({ label, isOpen, onPress }: { label: string; isOpen: boolean; onPress: () => void }) => (
  <Pressable
    accessibilityRole="tab"
    aria-selected={isOpen}
    onPress={onPress}
    style={tailwind.style('flex-1 h-9 rounded-xl items-center justify-center', isOpen && 'bg-white')}
  >
    <Text style={tailwind.style('text-sm font-semibold', isOpen ? 'text-neutral900' : 'text-neutral700')}>
      {label}
    </Text>
  </Pressable>
);

/** Drives the mock backend from beside the phone. */
export function DeveloperPanel({ phone }: { phone: Window }) {
  const panel = useDevControls(phone);
  const [page, setPage] = useState(lastPage);
  useEffect(() => void loadFonts(), []);
  const open = (next: Page) => {
    lastPage = next;
    setPage(next);
  };

  return (
    <View style={tailwind.style('flex-1 bg-white rounded-3xl overflow-hidden')}>
      <View accessibilityRole="tablist" style={tailwind.style('flex-row m-3 p-1 rounded-2xl bg-neutral200')}>
        {pages.map(name => (
          <Tab key={name} label={name} isOpen={name === page} onPress={() => open(name)} />
        ))}
      </View>
      <ScrollView contentContainerStyle={tailwind.style('px-5 pt-2 pb-5')}>
        {panel && page === 'Ride' && <RidePage {...panel} />}
        {panel && page === 'Phone' && <PhonePage {...panel} />}
        {panel && page === 'Values' && <RemoteValueForm controls={panel.controls} />}
        {panel && page === 'Events' && <EventsPage controls={panel.controls} />}
      </ScrollView>
    </View>
  );
}
