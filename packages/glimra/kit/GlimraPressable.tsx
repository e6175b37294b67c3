import type { ReactNode } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { logMediaEvent } from '../media/media-state';

interface GlimraPressableProps {
  onPress: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Names the control, in the event of its press and in tests. */
  tag: string;
  eventProps?: object;
  /** For a control without text. */
  label?: string;
  children: ReactNode;
}

export function GlimraPressable({
  onPress,
  disabled,
  style,
  tag,
  eventProps = {},
  label,
  children,
}: GlimraPressableProps) {
  return (
    <Pressable
      role="button"
      testID={tag}
      aria-label={label}
      disabled={disabled}
      style={({ pressed }) => [style, pressed && { opacity: 0.7 }]}
      onPress={() => {
        onPress();
        logMediaEvent(tag, eventProps);
      }}
    >
      {children}
    </Pressable>
  );
}
