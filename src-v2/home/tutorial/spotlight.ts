export interface Rect {
  x: number;
  y: number;
  width: number;
  height: number;
}
export type Size = Pick<Rect, 'width' | 'height'>;

export const NEARBY_BUSES_TUTORIAL_SCRIM = 'rgba(0, 0, 0, 0.62)';

interface HoleEdges {
  sideInset: number;
  topPadding: number;
  bottomPadding: number;
}

/** What stays bright around the target. It keeps its distance from the sides of the screen. */
export function spotlightHoleFor(
  target: Rect,
  { width }: Pick<Size, 'width'>,
  { sideInset, topPadding, bottomPadding }: HoleEdges,
): Rect {
  const left = Math.max(target.x, sideInset);
  const right = Math.min(target.x + target.width, width - sideInset);
  return {
    x: left,
    y: target.y - topPadding,
    width: Math.max(right - left, 0),
    height: target.height + topPadding + bottomPadding,
  };
}

/** The screen with the rounded hole, for a path that is filled by the even-odd rule. */
export function spotlightPath(bounds: Size, { x, y, width, height }: Rect, cornerRadius: number) {
  const r = Math.max(Math.min(cornerRadius, width / 2, height / 2), 0);
  const [right, bottom] = [x + width, y + height];
  const corner = (toX: number, toY: number) => `A${r} ${r} 0 0 1 ${toX} ${toY}`;
  return [
    `M0 0H${bounds.width}V${bounds.height}H0Z`,
    `M${x + r} ${y}`,
    `H${right - r}${corner(right, y + r)}`,
    `V${bottom - r}${corner(right - r, bottom)}`,
    `H${x + r}${corner(x, bottom - r)}`,
    `V${y + r}${corner(x + r, y)}Z`,
  ].join('');
}

export type TooltipPlacement = { kind: 'above' | 'pinned'; bottom: number } | { kind: 'below'; top: number };

interface TooltipRoom {
  hole: Rect;
  screenHeight: number;
  tooltipHeight: number;
  gap: number;
  topEdge: number;
  bottomEdge: number;
}

export function tooltipPlacementFor(room: TooltipRoom): TooltipPlacement {
  const { hole, screenHeight, tooltipHeight, gap, topEdge, bottomEdge } = room;
  if (hole.y - gap - tooltipHeight >= topEdge) return { kind: 'above', bottom: screenHeight - hole.y + gap };
  const top = hole.y + hole.height + gap;
  return top + tooltipHeight <= screenHeight - bottomEdge
    ? { kind: 'below', top }
    : { kind: 'pinned', bottom: bottomEdge };
}

interface FocusRoom {
  blockHeight: number;
  screenHeight: number;
  topEdge: number;
  bottomEdge: number;
  tooltipSpace: number;
}

/** Where a block's top goes so that it rests on the bottom edge, with room for the tooltip above it. */
export const focusTopFor = ({ blockHeight, screenHeight, topEdge, bottomEdge, tooltipSpace }: FocusRoom) =>
  Math.max(topEdge + tooltipSpace, screenHeight - bottomEdge - blockHeight);

export const scrollOffsetToFocus = (blockTop: number, scrolled: number, wantedTop: number) =>
  Math.max(Math.round(blockTop + scrolled - wantedTop), 0);
