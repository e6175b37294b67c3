import { useEffect, useEffectEvent, useRef } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

interface CardRow {
  /** How many cards at the row's start are of buses that have passed. */
  ghostCount: number;
  itemCount: number;
  cardWidth: number;
  cardGap: number;
  visibleGhosts: number;
  /** How much of the card before stays in view. */
  peekOffset: number;
}

function getGhostAnchoredScrollX(row: CardRow & { viewportWidth: number; contentWidth: number }) {
  const { ghostCount, itemCount, viewportWidth, contentWidth } = row;
  if (viewportWidth <= 0) return 0;
  const hidden = Math.max(0, Math.min(ghostCount, itemCount) - row.visibleGhosts);
  return Math.max(
    0,
    Math.min(hidden * (row.cardWidth + row.cardGap) - row.peekOffset, contentWidth - viewportWidth),
  );
}

const untouched = () => ({
  key: undefined as string | undefined,
  ghostCount: 0,
  itemCount: 0,
  selectedIndex: -1,
  isDragged: false,
  isSelectionAnchored: false,
});

/** Scrolls a row of buses to the selected one, or past those that have gone, until the rider drags it. */
export function useGhostAnchoredScroll({
  selectedIndex,
  resetKey,
  ...row
}: CardRow & { selectedIndex?: number; resetKey: string }) {
  const ref = useRef<ScrollView>(null);
  const widths = useRef({ viewportWidth: 0, contentWidth: 0 });
  const memory = useRef({ ...untouched(), resetKey });

  function anchor() {
    if (memory.current.resetKey !== resetKey) memory.current = { ...untouched(), resetKey };
    const before = memory.current;
    if (before.isDragged || !widths.current.viewportWidth || !widths.current.contentWidth) return;
    // Cards that have burst before the selected one would pull it out of sight.
    const hasSlid = row.itemCount < before.itemCount && (selectedIndex ?? Infinity) < before.selectedIndex;
    const selected = before.isSelectionAnchored && !hasSlid ? undefined : selectedIndex;
    const key = `${selected === undefined ? row.ghostCount : `selected|${selected}`}|${row.itemCount}`;
    memory.current = {
      ...before,
      key,
      ghostCount: row.ghostCount,
      itemCount: row.itemCount,
      selectedIndex: selectedIndex ?? -1,
      isSelectionAnchored: before.isSelectionAnchored || selected !== undefined,
    };
    if (key === before.key) return;
    if (selected === undefined && before.key !== undefined && row.ghostCount <= before.ghostCount) return;
    ref.current?.scrollTo({
      x: getGhostAnchoredScrollX({ ...row, ...widths.current, ghostCount: selected ?? row.ghostCount }),
      animated: false,
    });
  }

  const anchorAgain = useEffectEvent(anchor);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these is a reason to place the row
  useEffect(() => anchorAgain(), [selectedIndex, resetKey, row.ghostCount]);

  return {
    ref,
    onLayout({ nativeEvent }: LayoutChangeEvent) {
      widths.current.viewportWidth = nativeEvent.layout.width;
      anchor();
    },
    onContentSizeChange(width: number) {
      widths.current.contentWidth = width;
      anchor();
    },
    onScrollBeginDrag() {
      memory.current.isDragged = true;
    },
  };
}
