/*
 * Draws the summary of a purchase on the payment page. The text is parsed into rows first; if that
 * fails, it is shown as it stands. Otherwise each row takes its padding from its own configuration
 * and lays its elements out from start to end.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readSummaryRows, type SummaryElement, summaryImages } from '../orders/product-summary';

/** The app's own pictures are drawn, so that the page is complete without the asset host. */
function Picture({ url, size }: { url: string; size: number }) {
  const theme = useTheme();
  // Both arrows become the same icon. An arrow with an address of its own matches neither and is
  // loaded as a picture.
  if (url === summaryImages.arrow() || url === summaryImages.toArrow()) {
    return <LineIcon name="arrow-right" size={size} color={theme.muted} />;
  }
  const box = { width: size, height: size };
  if (url !== summaryImages.metro()) return <Image image={url} style={box} aria-hidden />;
  // The train takes half of the circle: a size of 44 gives an icon of 22.
  return (
    <View style={[theme.style('items-center justify-center rounded-full bg-fill'), box]}>
      <LineIcon name="train" size={size / 2} />
    </View>
  );
}

function Element({ element }: { element: SummaryElement }) {
  switch (element.type) {
    case 'space':
      // A space has either a width or a weight; the one that is undefined has no effect.
      return <View style={{ width: element.width, flexGrow: element.weight }} />;
    case 'image':
      return <Picture url={element.url} size={element.size} />;
    case 'text':
      return (
        <Text
          textWithoutTranslation={element.text}
          type="body-1"
          style={{ color: element.color, fontSize: element.textSize, flexShrink: 1 }}
        />
      );
    // A "rowconfig" ends here, since `Row` has already read its padding.
    default:
      return null;
  }
}

function Row({ elements }: { elements: SummaryElement[] }) {
  // Padding of 16, 2, 16, 6 becomes start 16, top 2, end 16, bottom 6, wherever in the row it
  // stands. A row without padding leaves all four undefined, and one with only corner radii still
  // takes the minimum height of 8.
  const [paddingStart, paddingTop, paddingEnd, paddingBottom] = elements.flatMap(element =>
    element.type === 'rowconfig' ? (element.padding ?? []) : [],
  );
  return (
    <View
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        minHeight: 8,
        paddingStart,
        paddingTop,
        paddingEnd,
        paddingBottom,
      }}
    >
      {elements.map((element, position) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a summary never changes
        <Element key={position} element={element} />
      ))}
    </View>
  );
}

/** What is bought: a plain text, or rows of texts and pictures. */
export function ProductSummary({ summary }: { summary: string }) {
  const theme = useTheme();
  const rows = readSummaryRows(summary);
  if (!rows) return <Text textWithoutTranslation={summary} type="subhead-3" style={theme.style('p-4')} />;
  // biome-ignore lint/suspicious/noArrayIndexKey: a summary never changes
  return rows.map((elements, position) => <Row key={position} elements={elements} />);
}
