import { View } from 'react-native';
import type { IssueChatMediaFile } from '../chat/chat-entry';
import { MediaImage } from './MediaImage';

const WIDE = 240;
const GAP = 2;
const NARROW = (WIDE - GAP) / 2;
const ROW_HEIGHT = NARROW;
/** A picture on its own is larger. */
const SINGLE_HEIGHT = 180;
const MOST_SHOWN = 4;

interface ImageGroupGridProps {
  files: readonly IssueChatMediaFile[];
  issueReportId: string;
  onOpen(uri: string): void;
}

/** The pictures of one message: at most four, of which the last one counts those that aren't shown. */
export function ImageGroupGrid({ files, issueReportId, onOpen }: ImageGroupGridProps) {
  const shown = files.slice(0, MOST_SHOWN);
  return (
    <View
      style={{
        width: WIDE,
        flexDirection: 'row',
        flexWrap: 'wrap',
        gap: GAP,
        borderRadius: 12,
        overflow: 'hidden',
      }}
    >
      {shown.map((file, index) => {
        const isWide = shown.length === 1 || (shown.length === 3 && index === 2);
        return (
          <MediaImage
            key={file.id}
            file={file}
            issueReportId={issueReportId}
            width={isWide ? WIDE : NARROW}
            height={shown.length === 1 ? SINGLE_HEIGHT : ROW_HEIGHT}
            more={index === MOST_SHOWN - 1 ? files.length - MOST_SHOWN : 0}
            onOpen={onOpen}
          />
        );
      })}
    </View>
  );
}
