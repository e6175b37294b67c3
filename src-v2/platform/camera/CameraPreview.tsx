import { CameraView } from 'expo-camera';
import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';

export interface CameraHandle {
  /** Takes a picture and gives its address. */
  capture(): Promise<string | undefined>;
}

interface CameraPreviewProps {
  ref?: Ref<CameraHandle>;
  facing: 'front' | 'back';
  /** Pictures can be taken from now on. */
  onReady?(): void;
  /** The camera didn't start: another app may hold it. */
  onError?(): void;
}

/** What the camera sees, over the whole of its container. It needs the camera permission. */
export function CameraPreview({ ref, facing, onReady, onError }: CameraPreviewProps) {
  const camera = useRef<CameraView>(null);
  useImperativeHandle(
    ref,
    () => ({ capture: async () => (await camera.current?.takePictureAsync())?.uri }),
    [],
  );
  const hasFailed = useRef(false);

  return (
    <CameraView
      ref={camera}
      facing={facing}
      // In a browser a camera that has failed also calls itself ready.
      onCameraReady={() => hasFailed.current || onReady?.()}
      onMountError={() => {
        hasFailed.current = true;
        onError?.();
      }}
      style={StyleSheet.absoluteFill}
    />
  );
}
