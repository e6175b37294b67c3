import { useState } from 'react';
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

/**
 * The pictures of one message: at first four, of which the last one counts the
 * others, and a tap on it shows them.
 */
export function ImageGroupGrid({ files, issueReportId, onOpen }: ImageGroupGridProps) {
  const [showsAll, setShowsAll] = useState(false);
  const shown = showsAll ? files : files.slice(0, MOST_SHOWN);
  const hidden = files.length - shown.length;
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
        const isLast = index === shown.length - 1;
        const isWide = isLast && index % 2 === 0;
        const more = isLast ? hidden : 0;
        return (
          <MediaImage
            key={file.id}
            file={file}
            issueReportId={issueReportId}
            width={isWide ? WIDE : NARROW}
            height={shown.length === 1 ? SINGLE_HEIGHT : ROW_HEIGHT}
            more={more}
            onOpen={more ? () => setShowsAll(true) : onOpen}
          />
        );
      })}
    </View>
  );
}
