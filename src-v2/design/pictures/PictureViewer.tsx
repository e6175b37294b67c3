/*
 * The parent holds the state: the modal shows while `uri` is anything but undefined, and nothing
 * in here hides it. A tap, whether on the picture or beside it, and the system's own request to
 * close both end in `onClose`, so the picture stays up until the parent takes `uri` away.
 */
import { Image, StyleSheet } from 'react-native';
import { SystemModal } from '../modal/SystemModal';
import { Pressable } from '../press/pressables';

interface PictureViewerProps {
  /** Nothing is shown without one. */
  uri?: string;
  accessibilityLabel: string;
  closeLabel: string;
  closeHint?: string;
  /**
   * Also goes out as the event name of the closing tap, so a new value changes both.
   */
  testID: string;
  onClose(): void;
}

/** One picture over the whole screen. A tap closes it. */
export function PictureViewer({
  uri,
  accessibilityLabel,
  closeLabel,
  closeHint,
  testID,
  onClose,
}: PictureViewerProps) {
  return (
    <SystemModal
      transparent
      statusBarTranslucent
      animationType="fade"
      aria-label={accessibilityLabel}
      visible={uri !== undefined}
      onRequestClose={onClose}
    >
      <Pressable
        testID={testID}
        eventName={testID}
        accessibilityRole="button"
        accessibilityLabel={closeLabel}
        accessibilityHint={closeHint}
        onPress={onClose}
        style={styles.backdrop}
      >
        <Image source={{ uri }} resizeMode="contain" style={styles.whole} />
      </Pressable>
    </SystemModal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.95)' },
  whole: { width: '100%', height: '80%' },
});
