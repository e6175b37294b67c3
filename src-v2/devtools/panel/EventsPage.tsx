/*
 * Lists the latest analytics events of the app and grows while it is open. The first list comes
 * from the log that the controls already hold; after that a subscription adds each new event. Both
 * ways let through only entries of the kind `event` and keep the last hundred.
 */
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import type { MonitorEntry } from '@/app/log/app-monitor';
import { tailwind } from '@/design/styling/utility-classes';
import type { DevControls } from '../dev-controls';

const SHOWN_EVENTS = 100;

/** What the app has told its analytics, the newest first. */
export function EventsPage({ controls }: { controls: DevControls }) {
  // The function form reads the log only at mount, not at each render.
  const [events, setEvents] = useState<MonitorEntry[]>(() =>
    controls
      .events()
      .filter(({ kind }) => kind === 'event')
      .slice(-SHOWN_EVENTS),
  );
  useEffect(() => {
    const stop = controls.onEvent(entry => {
      // The list is kept oldest first, so with 101 entries the slice drops the oldest.
      if (entry.kind === 'event') setEvents(list => [...list, entry].slice(-SHOWN_EVENTS));
    });
    // Without this, a closed page would go on receiving events. `void` discards the result of
    // `stop`, as a cleanup should return nothing.
    return () => void stop();
  }, [controls]);

  if (events.length === 0) {
    return (
      <Text style={tailwind.style('text-sm font-regular text-neutral700')}>Nothing has happened yet.</Text>
    );
  }
  // `toReversed` makes a copy. Reversing in place would change the array that React holds as
  // state.
  return events.toReversed().map(({ id, time, text }) => (
    <View key={id} style={tailwind.style('flex-row gap-2 py-1.5 border-b border-neutral200')}>
      <Text style={tailwind.style('w-14 text-xs font-regular text-neutral700')}>
        {new Date(time).toLocaleTimeString('en-GB')}
      </Text>
      <Text style={tailwind.style('flex-1 text-xs font-medium text-neutral900')}>{text}</Text>
    </View>
  ));
}
