/*
 * Shows a drawn vehicle, centred, in a 5:3 box: the default width of 220 gives a height of 132.
 */
import type { DrawnPictureName } from '@/design/pictures/drawn-picture-names';
import { DrawnImage } from '@/design/pictures/PictureFrame';

export const VehiclePicture = ({ name, width = 220 }: { name: DrawnPictureName; width?: number }) => (
  <DrawnImage name={name} style={{ width, height: width * 0.6, alignSelf: 'center' }} />
);
