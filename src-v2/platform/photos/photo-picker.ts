import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { type ImagePickerAsset, launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker';
import { Platform } from 'react-native';
import type { LocalFile } from '../files/local-file';

export type PhotoSource = 'gallery' | 'camera';

export interface PhotoSize {
  /** The most pixels that either side may have. */
  maxSide: number;
  /** From 0 to 1. */
  quality: number;
}

/** Makes a JPEG that fits the size. Encoding it anew also drops where the photo was taken. */
export async function resizePhoto(uri: string, { maxSide, quality }: PhotoSize): Promise<string> {
  const context = ImageManipulator.manipulate(uri);
  const whole = await context.renderAsync();
  const { width, height } = whole;
  let image = whole;
  if (Math.max(width, height) > maxSide) {
    image = await context.resize(width >= height ? { width: maxSide } : { height: maxSide }).renderAsync();
  }
  const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: quality });
  // A photo takes up to 200 MB of a phone's memory, which would otherwise be freed only some time later.
  for (const each of new Set([image, whole, context])) each.release();
  return saved.uri;
}

async function asJpeg({ uri, fileName }: ImagePickerAsset, size: PhotoSize): Promise<LocalFile> {
  const name = fileName?.replace(/\.\w+$/, '') || `image_${Date.now()}`;
  return { uri: await resizePhoto(uri, size), fileName: `${name}.jpg`, contentType: 'image/jpeg' };
}

export const photoPicker = {
  /** A browser hands the shot to the system's camera app, which needs no permission of the page. */
  needsCameraPermission: Platform.OS !== 'web',
  /** One photo as a JPEG of the size, or nothing when the rider backs out. */
  async pick(source: PhotoSource, size: PhotoSize): Promise<LocalFile | undefined> {
    const open = source === 'camera' ? launchCameraAsync : launchImageLibraryAsync;
    const { canceled, assets } = await open({ mediaTypes: ['images'] });
    if (canceled) return undefined;
    const [photo] = assets;
    if (!photo?.uri) throw new Error('The picker gave no photo');
    return asJpeg(photo, size);
  },
  /** Photos as such JPEGs, and videos as they are; none when the rider backs out. */
  async pickMedia(most: number, size: PhotoSize): Promise<LocalFile[]> {
    const { canceled, assets } = await launchImageLibraryAsync({
      mediaTypes: ['images', 'videos'],
      allowsMultipleSelection: true,
      selectionLimit: most,
    });
    if (canceled) return [];
    const files: LocalFile[] = [];
    // One after the other: six photos at full size are more than many phones hold.
    for (const asset of assets) {
      const { uri, type, mimeType = '', fileName } = asset;
      const isVideo = type === 'video' || mimeType.startsWith('video/');
      const name = fileName || `video_${Date.now()}.mp4`;
      files.push(
        isVideo ? { uri, fileName: name, contentType: mimeType || 'video/mp4' } : await asJpeg(asset, size),
      );
    }
    return files;
  },
};
