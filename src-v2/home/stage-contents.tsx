import { type ComponentType, useState } from 'react';
import { View } from 'react-native';
import { Profiler } from '@/app/launch/Profiler';
import { lazyScreen } from '@/app/routes/lazy-screen';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { colors } from '@/design/tokens/colors';

/** Stands near the sheet's edge: its middle may be below the screen. */
const spinner = (
  <View style={{ paddingTop: 56 }}>
    <ActivityIndicator color={colors.neutral900} />
  </View>
);

/** What is on screen stays the same component, or it would lose its state. */
function Stay({ choose }: { choose(): ComponentType }) {
  const [Shown] = useState(choose);
  return <Shown />;
}

/** Tells how long the component's first render took, under the name given. */
export const profiled = (name: string, Content: ComponentType) => () => (
  <Profiler componentName={name}>
    <Content />
  </Profiler>
);

/** The contents of a stage, loaded on first use or a little before. Once loaded, they show without a spinner. */
export function contents(load: () => Promise<ComponentType>, name?: string) {
  let loaded: ComponentType | undefined;
  const keep = async () => {
    const Content = await load();
    loaded ??= name ? profiled(name, Content) : Content;
    return loaded;
  };
  const later = lazyScreen(keep, spinner);
  const show = () => <Stay choose={() => loaded ?? later} />;
  return { Content: show, preload: () => void keep().catch(() => undefined) };
}
