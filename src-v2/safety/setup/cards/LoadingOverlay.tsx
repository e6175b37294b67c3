/*
 * Lays a dimmed layer with a spinner and a message over its surroundings for as long as visible is
 * true. It holds no state and no timer: the caller switches it on and off.
 */
import { View } from 'react-native';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';

/**
 * The layer is positioned absolutely and fills its parent, not the window, so it has to be
 * rendered inside a view that spans the screen. Its zIndex of 9999 lifts it above siblings.
 */
interface LoadingOverlayProps {
  visible: boolean;
  messageTextKey: AnyTextKey;
  messageArgs?: readonly string[];
  backgroundColor?: string;
  spinnerColor?: string;
}

/** Covers the screen while something is being saved. */
export function LoadingOverlay({
  visible,
  messageTextKey,
  messageArgs,
  backgroundColor = 'rgba(0, 0, 0, 0.5)',
  spinnerColor = '#007AFF',
}: LoadingOverlayProps) {
  const theme = useTheme();
  // The theme hook runs first on purpose: a hook below this return would be skipped while the
  // overlay is hidden, and React would fail once it appeared.
  if (!visible) return null;
  return (
    <View
      testID="loading-overlay"
      role="alert"
      aria-live="polite"
      style={[theme.style('absolute inset-0 items-center justify-center'), { backgroundColor, zIndex: 9999 }]}
    >
      <View style={theme.style('min-w-[200px] items-center gap-3 p-6 rounded-2xl bg-surface')}>
        <ActivityIndicator size="large" color={spinnerColor} />
        <Text textKey={messageTextKey} args={messageArgs} type="body-1" style={theme.style('text-center')} />
      </View>
    </View>
  );
}
