/*
 * Draws a framed row with a title between two optional icons. The frame comes from a style sheet
 * whose variants are picked by `state`, and the active row gets two theme colours laid over that.
 * The row handles no presses itself.
 */
import type { ReactElement } from 'react';
import { View } from 'react-native';
import type { AnyTextKey } from '@/i18n/translate';
import { fontFamilies } from '../styling/font-families';
import { Text } from '../text/Text';
import { colors } from '../tokens/colors';
import { useThemeColors } from '../tokens/use-theme-colors';
import { createIcon, createStyleSheet, useStyles, useVariants } from './variant-styles';

/**
 * `as const` keeps the literal names, from which the prop types below are derived. Without it they
 * would widen to `string`.
 */
const ListItemVariants = {
  state: ['Default', 'Active', 'Disabled'],
  style: ['Open', 'Boxed'],
} as const;
type State = (typeof ListItemVariants.state)[number];

/**
 * The active frame is 0.5 thicker and its side padding 0.5 smaller: 1 + medium equals 1.5 +
 * (medium - 0.5), so the content does not shift sideways when the state changes.
 */
const makeStyles = createStyleSheet(({ spacing }) => ({
  root: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    minHeight: 52,
    gap: 12,
    paddingHorizontal: spacing.medium,
    paddingVertical: 12,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: colors.neutral400,
    backgroundColor: colors.white,
  },
  rootStateActiveStyleBoxed: { borderWidth: 1.5, paddingHorizontal: spacing.medium - 0.5 },
  title: { flex: 1, fontFamily: fontFamilies['timelessSans-GroteskSemibold'] },
  icon: { flexShrink: 0 },
}));

interface ListItemProps {
  state?: State;
  /** Rows are boxed, whatever this says. */
  style?: (typeof ListItemVariants.style)[number];
  title?: string;
  titleTextKey?: AnyTextKey;
  /**
   * An icon needs both its flag and its element: with the flag left out, a given icon is not
   * drawn. The same goes for the trailing one.
   */
  showLeadingIcon?: boolean;
  leadingIcon?: ReactElement<{ style?: unknown }>;
  showTrailingIcon?: boolean;
  trailingIcon?: ReactElement<{ style?: unknown }>;
  testID?: string;
}

/** A row with a frame of its own. */
export function ListItem({
  state = 'Default',
  title,
  titleTextKey,
  showLeadingIcon = false,
  leadingIcon,
  showTrailingIcon = false,
  trailingIcon,
  testID = '806:2148',
}: ListItemProps) {
  const { styles } = useStyles(makeStyles);
  // The style is fixed here, so `state` alone picks the variant.
  const { vstyles } = useVariants(ListItemVariants, { state, style: 'Boxed' }, styles);
  // Applied after the sheet's root style, so for an active row they replace the neutral border and
  // the white fill.
  const { Border_primraryHigh, Fill_primaryMin } = useThemeColors();
  return (
    <View
      testID={testID}
      style={[
        vstyles.root({}),
        state === 'Active' && { borderColor: Border_primraryHigh, backgroundColor: Fill_primaryMin },
      ]}
    >
      {showLeadingIcon && createIcon(leadingIcon, styles.icon)}
      <Text
        textKey={titleTextKey}
        textWithoutTranslation={title}
        type="body"
        accessible={false}
        style={styles.title}
      />
      {showTrailingIcon && createIcon(trailingIcon, styles.icon)}
    </View>
  );
}
