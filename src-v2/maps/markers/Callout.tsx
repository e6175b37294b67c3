/*
 * Draws a callout bubble with one row of content: prefix, text, labels, badge and chevron. The
 * lift is padding on the side facing the pin, so it belongs to the marker's own box: anchored at
 * its edge on the coordinate, the bubble floats clear of the picture.
 */
import type { ReactNode } from 'react';
import { StyleSheet, type TextProps, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { NO_TRANSLATION } from '@/i18n/held-texts';

interface CalloutProps {
  text: string;
  isDark: boolean;
  hasEditIcon: boolean;
  hasPointer: boolean;
  badge?: string;
  /**
   * Each label also serves as its React key, so the labels of one callout have to differ.
   */
  labels?: readonly string[];
  prefix?: ReactNode;
  /**
   * Spread after `numberOfLines`, so it can change the line count, but the text, its type and its
   * key are set later and win. Its style is merged last and can override the colour.
   */
  textProps?: TextProps;
  /** Room that keeps the callout clear of its pin. */
  lift: number;
  /**
   * Left out, it counts as above. A bubble below its pin shows no pointer, even with `hasPointer`.
   */
  isBelow?: boolean;
}

/**
 * Includes the padding, which leaves 190 - 2 * 11 = 168 for the content. The text shrinks to make
 * room for the rest of the row.
 */
const WIDEST = 190;

/**
 * The pointer is a 9 by 9 square turned by 45 degrees and pulled up 5, so about half of it shows
 * as a triangle. It shares the bubble's background, which hides the overlap.
 */
const styles = StyleSheet.create({
  bubble: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    maxWidth: WIDEST,
    minHeight: 30,
    paddingHorizontal: 11,
    paddingVertical: 5,
    borderRadius: 15,
    boxShadow: '0 2px 8px rgba(20, 23, 31, 0.18)',
  },
  label: { paddingHorizontal: 5, borderRadius: 4, backgroundColor: colors.neutral200 },
  badge: { paddingHorizontal: 7, borderRadius: 8, backgroundColor: colors.yellow550 },
  pointer: { alignSelf: 'center', width: 9, height: 9, marginTop: -5, transform: [{ rotate: '45deg' }] },
});

/** The bubble above a pin, or below it. */
export function Callout(props: CalloutProps) {
  const {
    text,
    isDark,
    hasEditIcon,
    hasPointer,
    badge,
    labels = [],
    prefix,
    textProps,
    lift,
    isBelow,
  } = props;
  const [background, color] = isDark ? [colors.neutral900, colors.white] : [colors.white, colors.neutral900];
  return (
    <View style={[{ alignItems: 'center' }, isBelow ? { paddingTop: lift } : { paddingBottom: lift }]}>
      <View style={[styles.bubble, { backgroundColor: background }]}>
        {prefix}
        <Text
          numberOfLines={1}
          {...textProps}
          textKey={NO_TRANSLATION}
          textWithoutTranslation={text}
          type="body-7"
          style={[{ color, flexShrink: 1 }, textProps?.style]}
        />
        {labels.map(label => (
          <View key={label} style={styles.label}>
            <Text textKey={NO_TRANSLATION} textWithoutTranslation={label} type="micro" />
          </View>
        ))}
        {badge && (
          <View style={styles.badge}>
            <Text textKey={NO_TRANSLATION} textWithoutTranslation={badge} type="micro" />
          </View>
        )}
        {hasEditIcon && <LineIcon name="chevron-right" size={14} color={color} />}
      </View>
      {hasPointer && !isBelow && <View style={[styles.pointer, { backgroundColor: background }]} />}
    </View>
  );
}
