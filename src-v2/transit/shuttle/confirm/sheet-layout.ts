import { useState } from 'react';

/** Above the content. */
const SHEET_TOP_PADDING = 19;
const GAP = 16;
/** Until the footer is measured. */
const EXPECTED_FOOTER = 258;

/**
 * The sheet's heights: with its top section in sight, and with all of its content
 * as far as the window has room.
 */
function computeShuttleSnapPoints(
  topSection: number,
  content: number,
  footer: number,
  window: number,
): [string | number, string | number] {
  if (topSection === 0 || footer === 0) return ['66%', '92%'];
  const reserve = SHEET_TOP_PADDING + footer + GAP;
  const collapsed = Math.min(Math.round(topSection + reserve), Math.round(window * 0.82));
  const expanded =
    content > 0
      ? Math.min(Math.round(content + reserve), Math.round(window * 0.94))
      : Math.round(window * 0.92);
  return [collapsed, Math.max(expanded, collapsed + 1)];
}

const computeShuttleContentBottomPadding = (footer: number, bottomInset: number) =>
  footer > 0 ? footer + GAP : bottomInset + EXPECTED_FOOTER;

/** Sizes the sheet by its measured parts. */
export function useShuttleSheetLayout(windowHeight: number, bottomInset: number) {
  const [footer, setFooter] = useState(0);
  const [topSection, setTopSection] = useState(0);
  const [content, setContent] = useState(0);
  return {
    snapPoints: computeShuttleSnapPoints(topSection, content, footer, windowHeight),
    contentBottomPadding: computeShuttleContentBottomPadding(footer, bottomInset),
    onFooterLayout: (height: number) => setFooter(Math.round(height)),
    onTopSectionLayout: (height: number) => setTopSection(Math.round(height)),
    onContentLayout: (height: number) => setContent(Math.round(height)),
  };
}
