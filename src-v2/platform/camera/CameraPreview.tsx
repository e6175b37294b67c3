import { CameraView } from 'expo-camera';
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { prepareCodeDetector } from './code-detector';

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
  /** Gets what each QR code in sight holds, again and again. */
  onScan?(text: string): void;
}

/** On a phone a camera that another app holds never reports anything. */
const START_MS = 8000;
const QR_ONLY = { barcodeTypes: ['qr' as const] };

/** Whether codes can be scanned: a browser may have to load a reader first, and that can fail. */
function useCodeDetector(isWanted: boolean) {
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    if (isWanted)
      prepareCodeDetector().then(
        () => setIsReady(true),
        () => setIsReady(false),
      );
  }, [isWanted]);
  return isWanted && isReady;
}

/** What the camera sees, over the whole of its container. It needs the camera permission. */
export function CameraPreview({ ref, facing, onReady, onError, onScan }: CameraPreviewProps) {
  const camera = useRef<CameraView>(null);
  useImperativeHandle(
    ref,
    () => ({ capture: async () => (await camera.current?.takePictureAsync())?.uri }),
    [],
  );
  const hasFailed = useRef(false);
  const [isOn, setIsOn] = useState(false);
  const fail = useEffectEvent(() => {
    hasFailed.current = true;
    onError?.();
  });
  useEffect(() => {
    if (isOn) return undefined;
    const patience = setTimeout(fail, START_MS);
    return () => clearTimeout(patience);
  }, [isOn]);
  const canScan = useCodeDetector(!!onScan);
  // In browsers the kit keeps to the first function that it was given.
  const hear = useRef(onScan);
  useEffect(() => {
    hear.current = onScan;
  });
  const [onBarcodeScanned] = useState(
    () =>
      ({ data }: { data: string }) =>
        hear.current?.(data),
  );

  return (
    <CameraView
      ref={camera}
      facing={facing}
      // In a browser a camera that has failed also calls itself ready.
      onCameraReady={() => {
        setIsOn(true);
        if (!hasFailed.current) onReady?.();
      }}
      onMountError={fail}
      barcodeScannerSettings={canScan ? QR_ONLY : undefined}
      onBarcodeScanned={canScan ? onBarcodeScanned : undefined}
      style={StyleSheet.absoluteFill}
    />
  );
}
