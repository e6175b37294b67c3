import { useEffect, useEffectEvent } from 'react';
import { GlimraModule } from '../module/glimra-module';
import type { PopupMetadata } from '../module/popup';

interface GlimraInAppPopupProps {
  screen: string;
  enabled?: boolean;
  metadata?: PopupMetadata;
  onShown?: () => void;
  onHidden?: () => void;
  onError?: (error: string) => void;
}

/** Asks for the screen's pop-up while it is mounted and enabled. `GlimraOverlay` draws it. */
export function GlimraInAppPopup({
  screen,
  enabled = true,
  metadata = {},
  onShown,
  onHidden,
  onError,
}: GlimraInAppPopupProps) {
  const onAnswer = useEffectEvent((error: string | null) => (error ? onError?.(error) : onShown?.()));
  const hide = useEffectEvent(() => {
    GlimraModule.hideInAppPopup();
    onHidden?.();
  });
  // Compared by value, so that a record written in place doesn't ask again at every render.
  const metadataText = JSON.stringify(metadata);

  useEffect(() => {
    if (enabled) GlimraModule.showInAppPopup(screen, JSON.parse(metadataText), error => onAnswer(error));
    else hide();
  }, [enabled, screen, metadataText]);
  useEffect(() => () => hide(), []);
  return null;
}
