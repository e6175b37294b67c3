import type { ComponentType } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { lazyScreen } from '@/app/routes/lazy-screen';

/** Stands near the sheet's edge: its middle may be below the screen. */
const spinner = (
  <View style={{ paddingTop: 56 }}>
    <ActivityIndicator />
  </View>
);

/** The contents of a stage, which are loaded on first use or a little before. */
export const contents = (load: () => Promise<ComponentType>) => ({
  Content: lazyScreen(load, spinner),
  preload: () => void load().catch(() => undefined),
});
