import { useEffect, useEffectEvent, useState } from 'react';
import { AppLaunchVideoBottomSheet } from './AppLaunchVideoBottomSheet';
import { launchVideoOf, type VideoPopupConfig } from './launch-video-config';
import { useAppLaunchVideoPopup } from './use-app-launch-video-popup';

interface LaunchVideoProps {
  isAtRest: boolean;
  /** Called when the video has been closed, or when none is due. */
  onOver(): void;
}

function DueVideo({ config, isAtRest, onOver }: LaunchVideoProps & { config: VideoPopupConfig }) {
  const { sheetRef, shouldShow } = useAppLaunchVideoPopup({ config, autoShowOnMount: isAtRest });
  const tellOver = useEffectEvent(onOver);
  useEffect(() => {
    if (!shouldShow) tellOver();
  }, [shouldShow]);
  return <AppLaunchVideoBottomSheet sheetRef={sheetRef} config={config} onDismissed={onOver} />;
}

const Over = ({ onOver }: Pick<LaunchVideoProps, 'onOver'>) => {
  const tellOver = useEffectEvent(onOver);
  useEffect(() => tellOver(), []);
  return null;
};

/** The video that operators want to be seen when the app starts. */
export function LaunchVideo({ json, ...rest }: LaunchVideoProps & { json: unknown }) {
  const [config] = useState(() => launchVideoOf(json));
  return config ? <DueVideo config={config} {...rest} /> : <Over onOver={rest.onOver} />;
}
