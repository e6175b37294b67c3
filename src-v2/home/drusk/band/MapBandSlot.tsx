/*
 * Lays a button without content over the top `MAP_BAND_HEIGHT` points of its parent and hands
 * presses to `onPress`. With no text inside, the translated label is what tells a screen reader
 * its purpose.
 */
import { StyleSheet } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { useTranslate } from '@/i18n/translate';
import { MAP_BAND_HEIGHT } from '../sheet/home-layout';
import { transitHomeTexts as texts } from '../transit-home-texts';

/** The band of map above the raised sheet: a press opens the map. */
export function MapBandSlot({ onPress }: { onPress(): void }) {
  const t = useTranslate();
  return (
    <Pressable
      testID="drusk_map_band"
      eventName="drusk_map_band_press"
      accessibilityRole="button"
      accessibilityLabel={t(texts.ViewMap)}
      onPress={onPress}
      style={styles.band}
    />
  );
}

const styles = StyleSheet.create({
  band: { position: 'absolute', top: 0, left: 0, right: 0, height: MAP_BAND_HEIGHT },
});
