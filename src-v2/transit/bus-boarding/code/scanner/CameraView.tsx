/*
 * Shows the camera picture with a window to aim through, or a notice when there is no picture.
 * Whatever the preview reads goes to `judge`, which takes the code out of the address, checks it
 * against the operator's letters and passes only a whole code to `onOtpComplete`. The parent owns
 * the permission, the on/off switch and the failure; kept here are the last scan, the measured
 * height and whether the last judged QR code was foreign.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import type { CameraPermission } from '@/app/permissions/use-camera-permission';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { hapticEffect } from '@/design/press/haptics';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { CameraPreview } from '@/platform/camera/CameraPreview';
import { canOpenAppSettings } from '@/platform/location/app-settings';
import { codeTexts as texts } from '../code-texts';
import { extractFValue, isWholeCode } from '../entry/bus-code';
import { QRScannerFrame } from './QRScannerFrame';

const WINDOW = 260;
const MARGIN = 24;
/** The camera tells of a code again and again while it sees it. */
const OUT_OF_SIGHT_MS = 2000;

interface CameraViewProps {
  permission: CameraPermission;
  letters: string;
  /** What the screen's header covers. */
  top: number;
  /** Off while the screen isn't in front: another app may want the camera. */
  isOn: boolean;
  /** No camera answered. */
  hasFailed: boolean;
  onFail(): void;
  onOtpComplete(code: string): void;
}

/** Why there is no picture, in one line, and the way to one. */
function NoPicture({ permission, hasFailed }: Pick<CameraViewProps, 'permission' | 'hasFailed'>) {
  const theme = useTheme();
  const { permissionStatus: status, isLoading, requestPermission, openSettings } = permission;
  // Until the permission is known nothing is said, so a rider who has already allowed the camera
  // sees no request flash by.
  if (status === 'checking') return null;
  // A missing camera goes before the permission: allowing one that doesn't answer would not help.
  const isMissing = hasFailed || status === 'unavailable';
  const isBlocked = status === 'blocked';
  const textKey: TextKey = isMissing
    ? texts.NoCameraHere
    : isBlocked
      ? canOpenAppSettings
        ? texts.CameraInSettings
        : texts.CameraInBrowser
      : texts.AllowCameraToScan;
  // The button shows only where a press can lead on: not without a camera, nor when access is
  // blocked and the app can't open the settings.
  const canAct = !isMissing && (!isBlocked || canOpenAppSettings);
  return (
    <View testID="code-camera-notice" style={theme.style('items-center gap-3 px-8')}>
      <LineIcon name={isMissing ? 'eye-off' : 'lock'} size={26} color={theme.onInverse} />
      <Text textKey={textKey} type="body-2" tone="onInverse" style={theme.style('text-center')} />
      {canAct && (
        <Button
          type="secondary"
          size="md"
          textKey={isBlocked ? texts.OpenCameraSettings : texts.AllowCamera}
          testID="code-camera-allow"
          isLoading={isLoading}
          onPress={isBlocked ? openSettings : requestPermission}
        />
      )}
    </View>
  );
}

/** Looks for a bus's QR code. Each is judged once, and anew when it comes back into sight. */
export function CameraView({
  permission,
  letters,
  top,
  isOn,
  hasFailed,
  onFail,
  onOtpComplete,
}: CameraViewProps) {
  const theme = useTheme();
  // A ref, since noting a scan must not draw the screen again.
  const lastScan = useRef({ scanned: '', at: 0 });
  // Zero until the first layout. The frame waits for it, because the size worked out from zero
  // would be negative.
  const [height, setHeight] = useState(0);
  const [isForeign, setIsForeign] = useState(false);
  // At most 260, less on a low view: with a height of 400 and a top of 100 it is 400 - 100 - 48 -
  // 24 = 228.
  const size = Math.min(WINDOW, height - top - 2 * MARGIN - 24);
  // Centres the window together with 32 kept for the hint below it, at least 8 under the header. A
  // height of 700, a top of 100 and a size of 260 give 100 + 154 = 254.
  const translateY = top + Math.max(8, (height - top - size - 32) / 2);

  // Repeats are dropped by the time since the last report, not since the last judgement.
  function judge(scanned: string) {
    const last = lastScan.current;
    // Renewed even for a repeat, so a code held in view stays silent however long. Reports at 0,
    // 1500 and 3000 ms are judged once; after a gap of 2000 ms or more, or another code in
    // between, it is judged again.
    lastScan.current = { scanned, at: Date.now() };
    if (scanned === last.scanned && Date.now() - last.at < OUT_OF_SIGHT_MS) return;
    // An address without the `f` value gives an empty code, which fails the length check and
    // counts as foreign. A lower-case "l1413" becomes "L1413", as the letters are compared in
    // upper case.
    const code = extractFValue(scanned)?.toUpperCase() ?? '';
    const isCode = isWholeCode(code, letters);
    setIsForeign(!isCode);
    if (!isCode) return;
    hapticEffect('notificationSuccess');
    onOtpComplete(code);
  }

  return (
    <View
      testID="code-camera"
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[theme.style('flex-1 justify-center overflow-hidden bg-inverse'), { paddingTop: top }]}
    >
      {permission.isPermissionGranted && !hasFailed ? (
        <>
          {isOn && <CameraPreview facing="back" onError={onFail} onScan={judge} />}
          {height > 0 && <QRScannerFrame translateY={translateY} size={size} />}
          <View
            aria-live="polite"
            pointerEvents="none"
            style={[theme.style('absolute inset-x-0 items-center'), { top: translateY + size + 10 }]}
          >
            <Text
              testID={isForeign ? 'code-scan-foreign' : 'code-scan-hint'}
              textKey={isForeign ? texts.NoBusCodeInQR : texts.PointAtBusCode}
              type="body-1"
              tone="onInverse"
            />
          </View>
        </>
      ) : (
        <NoPicture permission={permission} hasFailed={hasFailed} />
      )}
    </View>
  );
}
