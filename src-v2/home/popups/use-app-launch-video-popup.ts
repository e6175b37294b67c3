import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import type { VideoPopupConfig } from './launch-video-config';
import { markPopupAsShown, shouldShowPopup } from './popup-frequency';

interface LaunchVideoPopup {
  config: VideoPopupConfig;
  /**
   * Shows it as soon as this is true. Should it turn false again before that, the
   * pop-up waits for the next time.
   */
  autoShowOnMount?: boolean;
  delayMs?: number;
}

/** Shows a pop-up once for each visit, when its frequency says that it is time again. */
export function useAppLaunchVideoPopup({
  config,
  autoShowOnMount = false,
  delayMs = 1500,
}: LaunchVideoPopup) {
  const { id, enabled, showOnLaunch, frequency } = config;
  const sheetRef = useRef<SheetHandle>(null);
  const wasShown = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Marking the pop-up as shown must not change the answer while it is open.
  const shouldShow = useMemo(
    () => enabled && showOnLaunch && shouldShowPopup(id, frequency),
    [id, enabled, showOnLaunch, frequency],
  );

  const showPopup = () => {
    if (!shouldShow || wasShown.current || timer.current) return;
    timer.current = setTimeout(() => {
      wasShown.current = true;
      sheetRef.current?.present();
      markPopupAsShown(id);
    }, delayMs);
  };

  const show = useEffectEvent(showPopup);
  useEffect(() => {
    if (!autoShowOnMount) return undefined;
    show();
    return () => {
      clearTimeout(timer.current);
      timer.current = undefined;
    };
  }, [autoShowOnMount]);

  return { sheetRef, shouldShow, showPopup, dismissPopup: () => sheetRef.current?.dismiss() };
}
