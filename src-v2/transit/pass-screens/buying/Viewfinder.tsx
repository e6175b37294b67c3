/*
 * Shows the camera preview once permission is granted, and otherwise a notice with a way forward.
 * The checks run in order: a missing or failed camera, then 'blocked', then 'denied'. Whatever is
 * left gets the frame with its face guide. `onReadyChange` tells the parent when the preview can
 * capture, and the handle goes out through `cameraRef`.
 */
import { type Ref, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Ellipse, G, Path } from 'react-native-svg';
import { useCameraPermission } from '@/app/permissions/use-camera-permission';
import { StateView } from '@/design/screen/StateView';
import { useTheme } from '@/design/theme/theme';
import { type CameraHandle, CameraPreview } from '@/platform/camera/CameraPreview';
import { canOpenAppSettings } from '@/platform/location/app-settings';
import { passTexts as texts } from '../../passes/pass-texts';

const ASK_AFTER_MS = 200;

/**
 * The 100 by 115 view box has the 1 to 1.15 shape of the frame that `TakePhotoUI` passes, so the
 * outline fills it without gaps.
 */
const HeadAndShoulders = () => (
  <Svg width="100%" height="100%" viewBox="0 0 100 115" style={StyleSheet.absoluteFill}>
    <G fill="none" stroke="#FFFFFF" strokeWidth={0.8} strokeDasharray="2.5 2.5" strokeLinecap="round">
      <Ellipse cx={50} cy={47} rx={22} ry={28} />
      <Path d="M10 115c1-20 16-30 40-30s39 10 40 30" />
    </G>
  </Svg>
);

interface ViewfinderProps {
  cameraRef: Ref<CameraHandle>;
  style: StyleProp<ViewStyle>;
  onReadyChange(isReady: boolean): void;
}

/** The front camera with a guide for the face, or the reason why it can't be used. */
export function Viewfinder({ cameraRef, style, onReadyChange }: ViewfinderProps) {
  const theme = useTheme();
  const { permissionStatus, isLoading, requestPermission, openSettings } = useCameraPermission(ASK_AFTER_MS);
  const [hasFailed, setHasFailed] = useState(false);
  // Withdraws readiness on unmount. The cleanup also runs when `onReadyChange` changes, so callers
  // should pass a stable function, such as a state setter; an inline one would report false after
  // each render.
  useEffect(() => () => onReadyChange(false), [onReadyChange]);

  // Clears the failure first, or the notice would stay up even with permission granted.
  function retry() {
    setHasFailed(false);
    void requestPermission();
  }

  // Comes first because a camera can fail while the status is still 'granted'.
  if (hasFailed || permissionStatus === 'unavailable') {
    return (
      <StateView
        testID="camera-missing"
        isFailure
        icon="alert"
        titleKey={texts.PassCameraMissing}
        descriptionKey={texts.PassCameraMissingDetail}
        action={{ textKey: 'Retry', onPress: retry }}
      />
    );
  }
  if (permissionStatus === 'blocked') {
    // Where the app's settings can't be opened, asking again is the action offered instead.
    const action = canOpenAppSettings
      ? { textKey: texts.PassOpenSettings, onPress: openSettings }
      : ({ textKey: 'Retry', onPress: retry } as const);
    return (
      <StateView
        testID="camera-blocked"
        icon="lock"
        titleKey={texts.PassNeedsCamera}
        descriptionKey={texts.PassCameraBlockedDetail}
        action={action}
      />
    );
  }
  if (permissionStatus === 'denied') {
    return (
      <StateView
        testID="camera-denied"
        icon="user"
        titleKey={texts.PassNeedsCamera}
        descriptionKey={texts.PassNeedsCameraDetail}
        action={{ textKey: texts.PassAllowCamera, onPress: retry, isLoading }}
      />
    );
  }
  // A status not handled above shows the guide on a dark frame without the preview, so the layout
  // holds still while permission is being settled.
  return (
    <View testID="viewfinder" aria-hidden style={[style, theme.style('bg-inverse')]}>
      {permissionStatus === 'granted' && (
        <CameraPreview
          ref={cameraRef}
          facing="front"
          onReady={() => onReadyChange(true)}
          onError={() => {
            // Needed in addition to the cleanup effect: this component stays mounted when it
            // switches to the notice, so the cleanup doesn't run and the capture button would
            // remain.
            onReadyChange(false);
            setHasFailed(true);
          }}
        />
      )}
      <HeadAndShoulders />
    </View>
  );
}
