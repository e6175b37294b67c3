import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import { selectCurrentLocation } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { PositionAccessContext } from '@/places/location/use-rider-position';
import { HOME_FONT_FAMILY } from '../home-font';
import { HEADER_BELOW_BAND, HERO_LINES_TOP, HERO_OVERLAP, SEARCH_BAR_OVERLAP } from '../sheet/home-layout';
import { transitHomeTexts as texts } from '../transit-home-texts';
import { HomeSearchBar } from './HomeSearchBar';
import { useGreetingLines } from './use-greeting-lines';

const DARK = '#1F2633';

/** The rider's place, or how to let the app know it. */
function PlaceLine() {
  const { isOff, turnOn } = use(PositionAccessContext);
  const place = useAppSelector(selectCurrentLocation)?.title;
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
  return (
    <View accessible style={styles.place}>
      <Text textKey={place ? texts.YouAreNear : texts.FindingYou} type="body-4" tone="muted" />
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
export function HomeLocationHeader({ isDisabled }: { isDisabled: boolean }) {
  const greeting = useGreetingLines();
  return (
    <View style={styles.header}>
      <View style={styles.lines}>
        {greeting.map(line => (
          <Text key={line} textWithoutTranslation={line} numberOfLines={1} style={styles.text} />
        ))}
        {greeting.length < 2 && <PlaceLine />}
      </View>
      <HomeSearchBar isDisabled={isDisabled} />
    </View>
  );
}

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
  line: { flexDirection: 'row', alignItems: 'center', maxWidth: '100%' },
  text: { fontFamily: HOME_FONT_FAMILY, fontSize: 16, lineHeight: 24, color: DARK },
  gap: { marginHorizontal: 4 },
  emphasis: { flexShrink: 1, textDecorationLine: 'underline' },
});
