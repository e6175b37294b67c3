import { type ReactNode, useEffect, useRef, useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { useTheme } from '@/design/theme/theme';

const HANDLE_HEIGHT = 20;
/** What stays in view above the row at which a list opens. */
const LEAD_IN = 110;

interface TallSheetProps {
  testID: string;
  /** The share of the screen's height that the pop-up takes. */
  share: number;
  onClose(): void;
  children: ReactNode;
}

/** A pop-up of a fixed height, for content that scrolls by itself. */
export function TallSheet({ testID, share, onClose, children }: TallSheetProps) {
  const theme = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const height = (useWindowDimensions().height - top) * share;
  return (
    <ShownSheet
      isScrollable={false}
      enableDynamicSizing={false}
      enableContentPanningGesture={false}
      snapPoints={[height]}
      onClose={onClose}
    >
      <View
        testID={testID}
        style={[theme.style('gap-3 px-4 pt-2'), { height: height - HANDLE_HEIGHT, paddingBottom: bottom }]}
      >
        {children}
      </View>
    </ShownSheet>
  );
}

/** A list that opens at the row whose position its content reports. */
export function ListOpenedAtRow({ children }: { children(reportRow: (y: number) => void): ReactNode }) {
  const list = useRef<ScrollView>(null);
  const [rowY, setRowY] = useState<number>();
  useEffect(() => {
    if (rowY !== undefined) list.current?.scrollTo({ y: Math.max(0, rowY - LEAD_IN), animated: false });
  }, [rowY]);
  return (
    <ScrollView ref={list} tabIndex={0} showsVerticalScrollIndicator={false} style={{ flex: 1 }}>
      {children(y => setRowY(first => first ?? y))}
    </ScrollView>
  );
}
