import { StyleSheet, View } from 'react-native';
import { lazyHelper, lazyPart } from '@/app/routes/lazy-screen';
import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { FerroxSheetHandle } from '@/design/sheet/SheetHandleBar';
import { useTheme } from '@/design/theme/theme';
import { BANNER_HEIGHT } from '@/ride/banners/banner-type';
import { selectShowsLiveBuses } from '../nearby-bus/live-buses-slice';
import { selectHomeCard, useHomeCard } from '../offers/home-card-slice';
import { selectIsCalloutDue } from './callout-due';

/** A banner lies on the grab bar; "fixed-banner" is for a sheet that can't be pulled. */
export type HandleKind = 'home' | 'grab-bar' | 'none' | 'banner' | 'fixed-banner';

const GRAB_BAR_HEIGHT = 24;
const EDGE_HEIGHT = 12;

const HomeBanner = lazyPart(async () => (await import('./HomeBanner')).HomeBanner);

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

/** Continues the card below it, which then forms the sheet's top edge. It waits for that card's own code. */
const CardHandle = lazyPart(async () => {
  await import('../offers/HomeCardBody');
  return ({ color }: { color: string }) => <View style={[styles.tinted, { backgroundColor: color }]} />;
});

const NamasteCallout = lazyHelper(
  'The welcome was not loaded:',
  async () => (await import('./NamasteCallout')).NamasteCallout,
);
const LiveBusSwitch = lazyHelper(
  'The switch for live buses was not loaded:',
  async () => (await import('../nearby-bus/LiveBusSwitch')).LiveBusSwitch,
);

const HomeHandle = () => {
  const card = useHomeCard(selectHomeCard);
  const isGreeting = useHomeCard(selectIsCalloutDue);
  const hasBusSwitch = useAppSelector(
    state => selectScreenReaderEnabled(state) && selectShowsLiveBuses(state),
  );
  const { accentSoft } = useTheme();
  return (
    <View>
      {card ? (
        <CardHandle color={card.bgGradientColors[0] ?? accentSoft} whileLoading={<FerroxSheetHandle />} />
      ) : (
        <FerroxSheetHandle />
      )}
      {isGreeting && <NamasteCallout />}
      {hasBusSwitch && <LiveBusSwitch />}
    </View>
  );
};

const handles = {
  home: { Handle: HomeHandle, height: GRAB_BAR_HEIGHT, isPulled: true },
  'grab-bar': { Handle: FerroxSheetHandle, height: GRAB_BAR_HEIGHT, isPulled: true },
  none: { Handle: null, height: 0, isPulled: false },
  banner: { Handle: PulledBanner, height: heights.pulled, isPulled: true },
  'fixed-banner': { Handle: FixedBanner, height: heights.fixed, isPulled: false },
};

/** What stands on the sheet's top edge. While there is no banner to show, the plain handle does. */
export function handleOf(kind: HandleKind, hasBanner: boolean) {
  if (hasBanner || kind === 'home') return handles[kind];
  return handles[kind].isPulled ? handles['grab-bar'] : handles.none;
}

const styles = StyleSheet.create({
  // The handle reaches under the card, or a line would show between the two.
  tinted: {
    height: GRAB_BAR_HEIGHT + 1,
    marginBottom: -1,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
  },
});
