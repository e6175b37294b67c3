import { CameraView } from 'expo-camera';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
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
  // A browser refuses "front" where the only camera doesn't say which way it looks. "back" takes any.
  const [side, setSide] = useState(facing);
  const failedSide = useRef<string>(undefined);

  function onMountError() {
    failedSide.current = side;
    if (side === 'front') setSide('back');
    else onError?.();
  }

  return (
    <CameraView
      key={side}
      ref={camera}
      facing={side}
      // In a browser a camera that has failed also calls itself ready.
      onCameraReady={() => failedSide.current !== side && onReady?.()}
      onMountError={onMountError}
      style={StyleSheet.absoluteFill}
    />
  );
}
