import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker';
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
  let image = await context.renderAsync();
  if (Math.max(image.width, image.height) > maxSide) {
    const longerSide = image.width >= image.height ? { width: maxSide } : { height: maxSide };
    image = await context.resize(longerSide).renderAsync();
  }
  return (await image.saveAsync({ format: SaveFormat.JPEG, compress: quality })).uri;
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
    const name = photo.fileName?.replace(/\.\w+$/, '') || `image_${Date.now()}`;
    return { uri: await resizePhoto(photo.uri, size), fileName: `${name}.jpg`, contentType: 'image/jpeg' };
  },
};
