import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { appUpdate } from '@/platform/app-update/app-update';

/** Above the tab bar. */
const BOTTOM_OFFSET = 80;

/** Whether to offer a restart: an update has been downloaded, and the rider looks at this screen. */
export function useAppUpdateRestartSnackbar() {
  const isFocused = useIsFocused();
  const [isDownloaded, setIsDownloaded] = useState(false);
  useEffect(() => appUpdate.onDownloaded(() => setIsDownloaded(true)), []);

  return {
    isVisible: isFocused && isDownloaded,
    bottomOffset: BOTTOM_OFFSET,
    handleRestart() {
      setIsDownloaded(false);
      appUpdate.complete();
    },
  };
}
