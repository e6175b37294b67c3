import { type StyleProp, View, type ViewStyle } from 'react-native';

interface SheetBackgroundProps {
  pointerEvents?: ViewStyle['pointerEvents'];
  style?: StyleProp<ViewStyle>;
}

/** A sheet's background that lets touches through and is silent for screen readers. */
export const AccessibleBottomSheetBackground = ({ pointerEvents = 'none', style }: SheetBackgroundProps) => (
  <View aria-hidden style={[{ borderRadius: 24, pointerEvents }, style]} />
);
