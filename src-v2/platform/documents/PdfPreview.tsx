import { View } from 'react-native';
import PdfRendererView from 'react-native-pdf-renderer';

export interface PdfPreviewProps {
  /** From `documents.cache`. */
  uri: string;
  label: string;
  /** The file is no PDF that can be drawn. */
  onError(): void;
}

/** The pages of a PDF, one below the other. It fills its parent and scrolls by itself. */
export const PdfPreview = ({ uri, label, onError }: PdfPreviewProps) => (
  <View accessible accessibilityRole="image" accessibilityLabel={label} style={{ flex: 1 }}>
    <PdfRendererView
      testID="pdf-preview"
      source={uri}
      onError={onError}
      style={{ flex: 1, backgroundColor: 'transparent' }}
    />
  </View>
);
