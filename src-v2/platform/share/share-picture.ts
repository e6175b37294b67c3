import { File, Paths } from 'expo-file-system';
import type { View } from 'react-native';

export interface SharedPicture {
  view: View;
  fileName: string;
  message: string;
}

/**
 * Takes a picture of a view and opens the phone's sheet for sharing with it.
 * Doesn't wait for the rider's choice.
 */
export async function sharePicture(
  { view, fileName, message }: SharedPicture,
  onRefused: (error: unknown) => void,
) {
  const [{ captureRef }, { default: Share }] = await Promise.all([
    import('react-native-view-shot'),
    import('react-native-share'),
  ]);
  const captured = new File(await captureRef(view, { format: 'png', quality: 1 }));
  // The share package lends other apps files of the cache folder only.
  const file = new File(Paths.cache, fileName);
  if (file.exists) file.delete();
  await captured.move(file);
  Share.open({ urls: [file.uri], type: 'image/png', message, failOnCancel: false }).catch(onRefused);
}
