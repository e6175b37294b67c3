/*
 * Draws the panel's button: dark if it is the primary one, otherwise white with a border.
 */
import { Pressable, Text } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';

interface PanelButtonProps {
  label: string;
  isPrimary?: boolean;
  /**
   * It both blocks the press and fades the button; the fading alone wouldn't stop `onPress`.
   */
  isDisabled?: boolean;
  onPress: () => void;
}

export const PanelButton = ({ label, isPrimary, isDisabled, onPress }: PanelButtonProps) => (
  <Pressable
    accessibilityRole="button"
    disabled={isDisabled}
    onPress={onPress}
    style={tailwind.style(
      'h-9 px-3 rounded-xl border items-center justify-center',
      isPrimary ? 'bg-neutral900 border-neutral900' : 'bg-white border-neutral400',
      isDisabled && 'opacity-40',
    )}
  >
    <Text style={tailwind.style('text-sm font-semibold', isPrimary ? 'text-white' : 'text-neutral900')}>
      {label}
    </Text>
  </Pressable>
);
