import type { Value } from '@/api/codec/decoder';
import { optional, record } from '@/api/codec/record';
import { boolean, text } from '@/api/codec/scalars';

/** How a sheet introduces a service. It comes from configuration, where anything may be missing. */
const readVideoSheetConfig = record({
  title: optional(text),
  subtitle: optional(text),
  hideHeaderIcons: optional(boolean),
  /** Of the media that are named, the video goes before the animation, and that before the picture. */
  videoUrl: optional(text),
  lottieUrl: optional(text),
  imageUrl: optional(text),
  descriptionTitle: optional(text),
  descriptionText: optional(text),
  buttonText: optional(text),
  hideMainButton: optional(boolean),
  hideCloseButton: optional(boolean),
  isCompact: optional(boolean),
});
export type VideoSheetConfig = Value<typeof readVideoSheetConfig>;

export function videoSheetConfigOf(json: unknown): VideoSheetConfig {
  const read = readVideoSheetConfig(json);
  return read.ok ? read.value : {};
}
