import { View } from 'react-native';
import { lazyScreen } from '@/app/routes/lazy-screen';
import { FerroxSheetHandle } from '@/design/sheet/SheetHandleBar';
import { BANNER_HEIGHT } from '@/ride/banners/banner-type';

/** A banner lies on the grab bar; "fixed-banner" is for a sheet that can't be pulled. */
export type HandleKind = 'grab-bar' | 'none' | 'banner' | 'fixed-banner';

const GRAB_BAR_HEIGHT = 24;
const EDGE_HEIGHT = 12;

const HomeBanner = lazyScreen(async () => (await import('./HomeBanner')).HomeBanner, null);

const heights = { pulled: BANNER_HEIGHT + GRAB_BAR_HEIGHT, fixed: BANNER_HEIGHT + EDGE_HEIGHT };

const PulledBanner = () => (
  <View style={{ height: heights.pulled }}>
    <HomeBanner showHandle />
  </View>
);
const FixedBanner = () => (
  <View style={{ height: heights.fixed }}>
    <HomeBanner showHandle={false} />
  </View>
);

/** Takes the grab bar's room while there is no other height to pull the sheet to. */
export const BlankHandle = () => <View style={{ height: GRAB_BAR_HEIGHT }} />;

const handles = {
  'grab-bar': { Handle: FerroxSheetHandle, height: GRAB_BAR_HEIGHT, isPulled: true },
  none: { Handle: null, height: 0, isPulled: false },
  banner: { Handle: PulledBanner, height: heights.pulled, isPulled: true },
  'fixed-banner': { Handle: FixedBanner, height: heights.fixed, isPulled: false },
};

/** What stands on the sheet's top edge. While there is no banner to show, the plain handle does. */
export function handleOf(kind: HandleKind, hasBanner: boolean) {
  if (hasBanner) return handles[kind];
  return handles[kind].isPulled ? handles['grab-bar'] : handles.none;
}
