import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/design/theme/theme';

interface ChatBubbleProps {
  /** The rider's own. */
  isSender: boolean;
  /** Files stand closer to the edge than text. */
  isAttachment?: boolean;
  children: ReactNode;
}

/** One message of a chat with support, be it open or closed. */
export function ChatBubble({ isSender, isAttachment = false, children }: ChatBubbleProps) {
  const theme = useTheme();
  return (
    <View
      testID={isSender ? 'own-message' : 'support-message'}
      style={[
        theme.style(
          'rounded-2xl gap-1.5',
          isSender ? 'self-end bg-infoSoft' : 'self-start bg-surface',
          isAttachment ? 'p-1.5' : 'px-3.5 py-2.5',
        ),
        { maxWidth: '84%', [isSender ? 'borderBottomEndRadius' : 'borderBottomStartRadius']: 6 },
      ]}
    >
      {children}
    </View>
  );
}
