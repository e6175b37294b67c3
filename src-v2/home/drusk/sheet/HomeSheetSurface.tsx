/*
 * Paints the white, rounded and shadowed ground of the sheet, with the grey handle centred at its
 * top. It is decoration: hidden from screen readers and closed to touches, so presses and drags go
 * to what lies around it.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { sheetShadow } from '@/design/tokens/shadows';

const SHEET_TOP_RADIUS = 24;
const SHEET_HANDLE_TOP = 8;
const SHEET_HANDLE_WIDTH = 40;
const SHEET_HANDLE_HEIGHT = 4;
const SHEET_HANDLE_COLOR = '#D5D7DC';
const SHEET_SURFACE_COLOR = '#FFFFFF';

interface HomeSheetSurfaceProps {
  /**
   * Placed absolutely within the parent; a negative value lets the rounded cap rise above it.
   */
  top: number;
  height: number;
  /**
   * Applied last, so it can override the place and height too.
   */
  style?: ViewStyle;
}

/** The ground of the sheet, with its handle. */
export const HomeSheetSurface = ({ top, height, style }: HomeSheetSurfaceProps) => (
  <View aria-hidden style={[styles.surface, { top, height }, style]}>
    <View style={styles.handle} />
  </View>
);

const styles = StyleSheet.create({
  surface: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    backgroundColor: SHEET_SURFACE_COLOR,
    borderTopLeftRadius: SHEET_TOP_RADIUS,
    borderTopRightRadius: SHEET_TOP_RADIUS,
    pointerEvents: 'none',
    ...sheetShadow,
  },
  handle: {
    marginTop: SHEET_HANDLE_TOP,
    width: SHEET_HANDLE_WIDTH,
    height: SHEET_HANDLE_HEIGHT,
    borderRadius: SHEET_HANDLE_HEIGHT / 2,
    backgroundColor: SHEET_HANDLE_COLOR,
  },
});
