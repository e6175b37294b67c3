import type { ComponentType } from 'react';
import { View } from 'react-native';
import { Profiler } from '@/app/launch/Profiler';
import { preloadable } from '@/app/routes/lazy-screen';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { colors } from '@/design/tokens/colors';

/** Stands near the sheet's edge: its middle may be below the screen. */
const spinner = (
  <View style={{ paddingTop: 56 }}>
    <ActivityIndicator color={colors.neutral900} />
  </View>
);

/** Tells how long the component's first render took, under the name given. */
export const profiled = (name: string, Content: ComponentType) => () => (
  <Profiler componentName={name}>
    <Content />
  </Profiler>
);

/**
 * The contents of a stage, loaded on first use or a little before. Once loaded, they show without a spinner.
 */
export function contents(load: () => Promise<ComponentType>, name?: string) {
  const { Component, load: keep } = preloadable(async () => {
    const Content = await load();
    return name ? profiled(name, Content) : Content;
  }, spinner);
  return { Content: Component, preload: () => void keep().catch(() => undefined) };
}
