/*
 * Lays out the upper row of a trip's card: pickup time, a coloured bar for the way, and drop time.
 * A badge adds its label above the bar and, if it has one, its icon in a circle on the bar. The
 * label is placed absolutely, so it takes no width from the times.
 */
import { StyleSheet, View } from 'react-native';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { shuttleTexts as texts } from '../../shuttle-texts';
import type { RouteTagBadge } from './route-tag';
import * as layout from './trip-card-layout';

const BAR_YELLOW = '#FFE35A';

/**
 * Both times arrive as finished texts and are shown untranslated. Without a badge the bar stays
 * plain.
 */
interface ShuttleTripTimesSectionProps {
  pickup: string;
  drop: string;
  badge?: RouteTagBadge;
}

/**
 * From when to when a trip takes, with the tag of its route over the way. It comes first in the card's label.
 */
export function ShuttleTripTimesSection({ pickup, drop, badge }: ShuttleTripTimesSectionProps) {
  // Builds either end, so that both have the same heights and their times stand on one line.
  const end = (textKey: DefinedTextKey, time: string, alignItems: 'flex-start' | 'flex-end') => (
    <View style={{ alignItems, gap: layout.TIMES_LABEL_GAP }}>
      <Text textKey={textKey} type="body-7" tone="muted" numberOfLines={1} style={layout.LABEL_LG} />
      <Text textWithoutTranslation={time} type="callout" numberOfLines={1} style={layout.TIME} />
    </View>
  );
  return (
    <View style={styles.row}>
      {badge && (
        <View pointerEvents="none" style={styles.tag}>
          <Text
            textWithoutTranslation={badge.label}
            type="sub-body-700"
            tone="muted"
            {...layout.shrinking}
            style={[layout.LABEL_LG, styles.tagText]}
          />
        </View>
      )}
      {end(texts.ShuttlePickup, pickup, 'flex-start')}
      <View aria-hidden pointerEvents="none" style={styles.bar}>
        {badge?.icon && (
          <View style={styles.circle}>
            <Image
              image={badge.icon}
              style={{ width: layout.ROUTE_TAG_ICON_WIDTH, height: layout.ROUTE_TAG_ICON_HEIGHT }}
            />
          </View>
        )}
      </View>
      {end(texts.ShuttleDrop, drop, 'flex-end')}
    </View>
  );
}

/** A time is about so wide. */
const TIME_WIDTH = 76;
/**
 * 76 + 16 - 10 = 82 from each side. The bar starts at about 92, so the tag may reach 10 past each
 * of its ends. Wider times would need a larger `TIME_WIDTH`, or the tag would come too close to
 * their labels.
 */
const TAG_INSET = TIME_WIDTH + layout.TIMES_BAR_GAP - layout.ROUTE_TAG_OVERHANG;

/**
 * The row is aligned at the bottom, so the bar's margin of (22 - 18) / 2 = 2 centres it on the
 * line of the times. The circle is 22 high and stands out 2 above and below the bar.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: layout.TIMES_BAR_GAP },
  tag: { position: 'absolute', top: 0, left: TAG_INSET, right: TAG_INSET },
  tagText: { textAlign: 'center' },
  bar: {
    flex: 1,
    height: layout.FILL_BAR_HEIGHT,
    marginVertical: (layout.TIME_LINE_HEIGHT - layout.FILL_BAR_HEIGHT) / 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: layout.FILL_BAR_HEIGHT / 2,
    backgroundColor: BAR_YELLOW,
  },
  circle: {
    width: layout.ROUTE_TAG_ICON_CIRCLE,
    height: layout.ROUTE_TAG_ICON_CIRCLE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: layout.ROUTE_TAG_ICON_CIRCLE / 2,
    backgroundColor: '#FFFFFF',
  },
});
