/*
 * Connects the general video sheet to the home actions, so that a press on its button runs the
 * configured action and closes the sheet.
 */
import type { RefObject } from 'react';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { triggerHomeAction } from '../actions/home-actions';
import { GenericVideoBottomSheet } from '../video/GenericVideoBottomSheet';
import type { VideoPopupConfig } from './launch-video-config';

interface AppLaunchVideoBottomSheetProps {
  sheetRef: RefObject<SheetHandle | null>;
  config: VideoPopupConfig;
  onDismissed?(): void;
}

/** Introduces something new. Its button leads there. */
export const AppLaunchVideoBottomSheet = ({
  sheetRef,
  config,
  onDismissed,
}: AppLaunchVideoBottomSheetProps) => (
  <GenericVideoBottomSheet
    sheetRef={sheetRef}
    config={config}
    onDismissed={onDismissed}
    onButtonPress={() => {
      const { onButtonPress: action } = config;
      // The action is not awaited, so the sheet closes without waiting for its result. A config
      // without an action leaves a button that just closes.
      if (action) void triggerHomeAction(action.actionName, { ...action, source: 'APP_LAUNCH_VIDEO' });
      sheetRef.current?.dismiss();
    }}
  />
);
