/*
 * Builds the top of the sheet: greeting lines or the rider's place, room for an ad if `hasAd` is
 * set, and the search bar. The greeting comes first, and `PlaceLine` fills in when it leaves a
 * line free. While the greeting's animation plays, the lines are invisible and the ad isn't
 * mounted, but both keep their space, so the search bar doesn't shift when it ends.
 */
import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { selectCurrentLocation } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { PositionAccessContext } from '@/places/location/use-rider-position';
import { useIsGreetingPlaying } from '../band/pull-down-hint';
import { HOME_FONT_FAMILY } from '../home-font';
import {
  HEADER_BELOW_BAND,
  HERO_LINES_TOP,
  HERO_OVERLAP,
  MAP_AD_HEIGHT,
  MAP_AD_INSET,
  MAP_AD_LINE_HEIGHT,
  SEARCH_BAR_OVERLAP,
} from '../sheet/home-layout';
import { transitHomeTexts as texts } from '../transit-home-texts';
import { HomeSearchBar } from './HomeSearchBar';
import { useGreetingLines } from './use-greeting-lines';

const DARK = '#1F2633';

const MapAd = lazyHelper('The ad at the search was not loaded:', async () => (await import('./MapAd')).MapAd);

/** The rider's place, or how to let the app know it. */
function PlaceLine({ isShort }: { isShort: boolean }) {
  const { isOff, turnOn } = use(PositionAccessContext);
  const place = useAppSelector(selectCurrentLocation)?.title;
  // Access being off wins over a place that is still known: the line then offers to turn it on.
  if (isOff) {
    return (
      <Pressable
        testID="turn-on-location"
        eventName="turn-on-location"
        accessibilityRole="button"
        hitSlop={10}
        onPress={turnOn}
        style={styles.line}
      >
        <LineIcon name="locate" size={16} color={DARK} />
        <Text textKey={texts.YourLocationIsOff} style={[styles.text, styles.gap]} />
        <Text textKey="TurnOn" style={[styles.text, styles.emphasis]} />
      </Pressable>
    );
  }
  // The caption gives way only when the line is short and a place is known. With `isShort` and no
  // place yet, it still says that the rider is being looked for.
  return (
    <View accessible testID={place && 'transit_home_place'} style={styles.place}>
      {!(isShort && place) && (
        <Text textKey={place ? texts.YouAreNear : texts.FindingYou} type="body-4" tone="muted" />
      )}
      {place && (
        <View style={styles.line}>
          <LineIcon name="pin" size={18} color={DARK} />
          <Text textWithoutTranslation={place} numberOfLines={1} style={[styles.text, styles.name]} />
        </View>
      )}
    </View>
  );
}

/** What the sheet begins with: a greeting or the rider's place, and the one search. */
export function HomeLocationHeader({ hasAd, isDisabled }: { hasAd: boolean; isDisabled: boolean }) {
  const greeting = useGreetingLines();
  const isGreetingPlaying = useIsGreetingPlaying();
  // Without an ad, two greeting lines leave out the place, and a single one keeps it below. With
  // an ad, one greeting line is enough to replace the place; with none, the short place line
  // shows.
  return (
    <View style={styles.header}>
      <View style={[styles.lines, hasAd && styles.oneLine, isGreetingPlaying && styles.behindGreeting]}>
        {greeting.slice(0, hasAd ? 1 : undefined).map(line => (
          <Text key={line} textWithoutTranslation={line} numberOfLines={1} style={styles.text} />
        ))}
        {greeting.length < (hasAd ? 1 : 2) && <PlaceLine isShort={hasAd} />}
      </View>
      {hasAd && (
        <View style={styles.ad}>
          {/* The greeting's animation plays in this place first. */}
          {!isGreetingPlaying && <MapAd />}
        </View>
      )}
      <HomeSearchBar isDisabled={isDisabled} />
    </View>
  );
}

/**
 * The header's top padding is subtracted from the height of `lines`, so the two add up to
 * `HEADER_BELOW_BAND - SEARCH_BAR_OVERLAP`, where the search bar starts if there is no ad.
 * `oneLine` comes later in the style array and so replaces that height.
 */
const styles = StyleSheet.create({
  header: { paddingTop: HERO_LINES_TOP - HERO_OVERLAP },
  lines: {
    height: HEADER_BELOW_BAND - SEARCH_BAR_OVERLAP - (HERO_LINES_TOP - HERO_OVERLAP),
    paddingHorizontal: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  place: { alignItems: 'center', maxWidth: '100%' },
  name: { flexShrink: 1, marginStart: 4, fontSize: 19, lineHeight: 28 },
  behindGreeting: { opacity: 0 },
  oneLine: { height: MAP_AD_LINE_HEIGHT },
  ad: { height: MAP_AD_HEIGHT, marginHorizontal: MAP_AD_INSET, marginVertical: 8 },
  line: { flexDirection: 'row', alignItems: 'center', maxWidth: '100%' },
  text: { fontFamily: HOME_FONT_FAMILY, fontSize: 16, lineHeight: 24, color: DARK },
  gap: { marginHorizontal: 4 },
  emphasis: { flexShrink: 1, textDecorationLine: 'underline' },
});
