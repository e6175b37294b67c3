import { optional, record, withDefault } from '@/api/codec/record';
import { anyJson, boolean, text } from '@/api/codec/scalars';
import { type VideoSheetConfig, videoSheetConfigOf } from '../video/video-sheet-config';
import type { PopupFrequency } from './popup-frequency';

const decodePopup = record({
  id: text,
  enabled: withDefault(boolean, false),
  showOnLaunch: withDefault(boolean, false),
  frequency: text,
  onButtonPress: optional(record({ actionName: text, actionData: optional(anyJson) })),
});

export interface VideoPopupConfig extends VideoSheetConfig {
  id: string;
  enabled: boolean;
  showOnLaunch: boolean;
  frequency: PopupFrequency;
  /** A home action. */
  onButtonPress?: { actionName: string; actionData?: unknown };
}

/** The pop-up as operators have set it; nothing for one that is off or makes no sense. */
export function launchVideoOf(json: unknown): VideoPopupConfig | undefined {
  const popup = decodePopup(json);
  if (!popup.ok || !popup.value.enabled) return undefined;
  return { ...videoSheetConfigOf(json), ...popup.value } as VideoPopupConfig;
}
