/*
 * Shows a sheet with one row for each kind of attachment and tells the caller which was pressed.
 * The rows, their test ids and the AttachmentSource type all come from one table, so a new entry
 * there appears in all three. Picking and uploading the file are left to the caller.
 */
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { microphoneIcon } from '@/design/voice/voice-icons';
import { mediaIcons } from '../media/media-icons';
import { issueChatTexts as texts } from './chat-texts';

/**
 * The order of the keys is the order of the rows. Renaming a key also changes the test id, the
 * event name and the value that onChoose receives.
 */
const sources = {
  media: { icon: mediaIcons.picture, textKey: texts.AttachPhotoOrVideo },
  document: { icon: mediaIcons.document, textKey: texts.AttachDocument },
  voice: { icon: microphoneIcon, textKey: texts.AttachVoiceNote },
} as const;
export type AttachmentSource = keyof typeof sources;

interface AttachSheetProps {
  onClose(): void;
  /**
   * A press on a row calls this alone, not onClose as well.
   */
  onChoose(source: AttachmentSource): void;
}

/** The kinds of file that can go to support. */
export function AttachSheet({ onClose, onChoose }: AttachSheetProps) {
  const theme = useTheme();
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame testID="attach-sheet" titleKey={texts.AttachToMessage}>
        {(Object.keys(sources) as AttachmentSource[]).map(source => (
          <Pressable
            key={source}
            testID={`attach-${source}`}
            eventName={`attach-${source}`}
            accessibilityRole="button"
            onPress={() => onChoose(source)}
            style={theme.style('flex-row items-center gap-4 min-h-14')}
          >
            <LineIcon name={sources[source].icon} size={24} />
            <Text textKey={sources[source].textKey} type="subhead-2" />
          </Pressable>
        ))}
      </SheetFrame>
    </ShownSheet>
  );
}
