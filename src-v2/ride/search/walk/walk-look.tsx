/*
 * Holds the colours of the walk and draws its figure, tinted by the caller, in a box hidden from
 * screen readers.
 */
import { View } from 'react-native';
import { WalkIcon } from '@/design/icons/people-icons';

export const TOGGLE_INK = '#14171F';
export const TOGGLE_ACCENT = '#FDCB6B';
export const WALK_ACCENT = '#8A5A00';
export const PILL_FILL = '#F1F2F4';

export const WalkingFigure = ({ color }: { color: string }) => (
  <View aria-hidden style={{ width: 16, height: 16, alignItems: 'center', justifyContent: 'center' }}>
    <WalkIcon fill={color} />
  </View>
);
