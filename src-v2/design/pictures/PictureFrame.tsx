import { type ImageProps as KitImageProps, View } from 'react-native';
import { lazyHelper } from '@/app/routes/lazy-screen';
import type { DrawnPictureName } from './drawn-picture-names';

const DrawnPicture = lazyHelper(
  'The app’s own drawings don’t show:',
  async () => (await import('./DrawnPicture')).DrawnPicture,
);

type FrameProps = Pick<
  KitImageProps,
  'style' | 'resizeMode' | 'testID' | 'accessible' | 'accessibilityLabel' | 'alt'
>;

/** Keeps a picture's place while it is not there yet. */
export const PicturePlaceholder = ({ style }: Pick<FrameProps, 'style'>) => <View style={style} />;

interface DrawnImageProps extends FrameProps {
  name: DrawnPictureName;
}

/** A picture that the app draws itself, in the place and with the label of an image. */
export const DrawnImage = ({
  name,
  style,
  resizeMode,
  testID,
  accessible,
  accessibilityLabel,
  alt = accessibilityLabel,
}: DrawnImageProps) => (
  <View
    testID={testID}
    accessible={accessible ?? alt !== undefined}
    accessibilityRole={alt === undefined ? undefined : 'image'}
    accessibilityLabel={alt}
    style={[{ overflow: 'hidden' }, style]}
  >
    <DrawnPicture name={name} isCropped={resizeMode === 'cover'} />
  </View>
);
