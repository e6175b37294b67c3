import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

const SIZE = 240;

/** A circle of which the sheet leaves the upper edge to be seen. */
export const Badge = ({ color, children }: { color: string; children: ReactNode }) => (
  <View style={[styles.badge, { backgroundColor: color }]}>{children}</View>
);

const styles = StyleSheet.create({
  badge: {
    alignSelf: 'center',
    alignItems: 'center',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    paddingTop: 14,
    boxShadow: '0 0 16px rgba(20, 23, 31, 0.14)',
  },
});
