/*
 * Draws the picture for a mode of transport, centred, with a height of 0.6 times its width: 220 by
 * 132 by default.
 */
import { DrawnImage } from '@/design/pictures/PictureFrame';

const DRAWINGS = {
  bus: 'bus',
  metro: 'metro',
  train: 'suburbanTrain',
  auto: 'auto',
  cab: 'sedan',
  bike: 'bike',
} as const;

export const VehiclePicture = ({ mode, width = 220 }: { mode: keyof typeof DRAWINGS; width?: number }) => (
  <DrawnImage name={DRAWINGS[mode]} style={{ width, height: width * 0.6, alignSelf: 'center' }} />
);
