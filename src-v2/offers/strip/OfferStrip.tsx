/*
 * Draws one compact card with the icon, title and description of the offers on a purchase. The
 * offer first has to pass shouldShowOffer; then its metadata and the current theme go to
 * resolveOfferStyle, which yields every colour and size that varies. The backend's texts are shown
 * untranslated.
 */
import { View } from 'react-native';
import type { CumulativeOfferResp } from '@/api/entities/money/combined-offers';
import { LineIcon } from '@/design/icons/LineIcon';
import { PictureOrFallback } from '@/design/pictures/PictureOrFallback';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readableOn } from '@/design/tokens/readable-on';
import { resolveOfferStyle, shouldShowOffer } from './offer-strip-style';

interface OfferStripProps {
  /**
   * May be undefined, and then nothing is drawn.
   */
  offer: CumulativeOfferResp | undefined;
  /** Words a text for screen readers. */
  toSpoken?(text: string): string;
}

/** The offers that apply to a purchase, above its pay button. Nothing when there are none. */
export function OfferStrip({ offer, toSpoken }: OfferStripProps) {
  const theme = useTheme();
  // Stands after the theme hook, since hooks must run in the same order on each render.
  if (!shouldShowOffer(offer)) return null;
  // The surface counts as dark when it calls for the same readable colour as black does.
  const isDark = readableOn(theme.surface) === readableOn('#000000');
  // The box's own look is split off here; the rest styles the icon and the texts.
  const { backgroundColor, borderColor, borderRadius, ...look } = resolveOfferStyle(
    offer.metadata,
    isDark ? 'dark' : 'light',
  );
  // A text of spaces becomes empty and is left out. At least one of the two remains, as
  // shouldShowOffer checks the same trimmed texts. Without toSpoken the label is undefined, and
  // screen readers get the text itself.
  const [title, description] = [offer.offerTitle.trim(), offer.offerDescription.trim()];
  return (
    <View
      testID="offer-card"
      style={[
        theme.style('flex-row items-center gap-3 px-3 py-2 border'),
        { backgroundColor, borderColor, borderRadius },
      ]}
    >
      <PictureOrFallback
        url={look.iconUrl}
        style={[
          theme.style('items-center justify-center'),
          { width: look.iconWidth, height: look.iconHeight },
        ]}
      >
        <LineIcon name="tag" size={20} color={look.iconColor} />
      </PictureOrFallback>
      <View style={theme.style('flex-1')}>
        {!!title && (
          <Text
            textWithoutTranslation={title}
            accessibilityLabel={toSpoken?.(title)}
            type="body-5"
            style={{ color: look.titleColor, fontSize: look.titleFontSize }}
          />
        )}
        {!!description && (
          <Text
            textWithoutTranslation={description}
            accessibilityLabel={toSpoken?.(description)}
            type="body-4"
            numberOfLines={2}
            style={{ color: look.subtitleColor, fontSize: look.subtitleFontSize }}
          />
        )}
      </View>
    </View>
  );
}
