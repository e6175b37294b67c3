import { useTheme } from '@/design/theme/theme';

/**
 * The colours of the design's parts. They follow the edition's theme, so that texts
 * stay readable on their grounds.
 */
export function useFerroxPalette() {
  const { text, muted, faint, surface, page, line, success, successSoft, info } = useTheme();
  return {
    headerIcon: muted,
    headerText: muted,
    discountTag: success,
    textHigh: text,
    textMid: muted,
    textSubtle: muted,
    cardFill: page,
    bgCard: surface,
    footerText: text,
    footerDivider: line,
    bgOfferBar: successSoft,
    cashIcon: success,
    cardIcon: info,
    radioBorder: faint,
    addCardButton: text,
    offerSheetTitle: text,
    offerTitle: text,
    offerSubtitle: muted,
  };
}
