import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { useCameraPermission } from '@/app/permissions/use-camera-permission';
import { goBack } from '@/app/routes/navigate';
import { BackButton } from '@/design/button/BackButton';
import { Button } from '@/design/button/Button';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useStatusBarColor } from '@/design/layout/use-status-bar-color';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { KeyboardAvoidingView } from '@/platform/keyboard/keyboard-controller';
import { type CodePurpose, codePurposes } from './code-purposes';
import { codeTexts as texts } from './code-texts';
import type { Verdict } from './code-verdict';
import { useCodeLetters } from './entry/bus-code';
import { OtpEntry } from './entry/OtpEntry';
import { SuggestedBuses } from './nearby/SuggestedBuses';
import { CameraView } from './scanner/CameraView';
import { QrIcon } from './scanner/QrIcon';

const HEADER = 56;
/**
 * The height of the code with its keypad and button, and the least that has to be left above
 * them for the way to the camera.
 */
const KEYPAD = 490;
const ROOM_TO_SCAN = 160;
/** Below this, keypad and button leave no room for suggestions. */
const WITH_SUGGESTIONS = 600;
/** Below this, as under a notice on a small phone, the keys shrink to make room for the button. */
const WITH_ROOMY_KEYS = 500;

const keypad = [6, 12, 18].map(y => `M6 ${y}h.01M12 ${y}h.01M18 ${y}h.01`);

interface BusOtpScreenProps {
  purpose: CodePurpose;
  currentOtp: string;
  verdict: Verdict;
  isLoading: boolean;
  /** The screen is in front, with nothing over it. */
  isInFront: boolean;
  /** The screen is a tab, which has no way back and no room to leave below. */
  isTabBarEmbedded?: boolean;
  isCameraOnly?: boolean;
  isZazaBusFlow?: boolean;
  onChange(code: string): void;
  handleActivateTicket(code: string): void;
  /** For riders who know the bus's number, but not its code. */
  onSearch?(): void;
  /** In place of the keypad. */
  children?: ReactNode;
}

/** The keypad for the bus's code, or the camera for its QR code, which rests while the keypad is open. */
export function BusOtpScreen(props: BusOtpScreenProps) {
  const { purpose, currentOtp, isInFront, isTabBarEmbedded, isCameraOnly, onChange } = props;
  const theme = useTheme();
  const t = useTranslate();
  useStatusBarColor(true);
  const { top, bottom } = useSafeAreaInsets();
  const letters = useCodeLetters();
  const permission = useCameraPermission();
  const [hasCameraFailed, setHasCameraFailed] = useState(false);
  const [height, setHeight] = useState(0);
  const [isScanning, setIsScanning] = useState(false);

  const hasRoomAbove = height - top - HEADER >= KEYPAD + ROOM_TO_SCAN;
  const isCameraWorking = permission.isPermissionGranted && !hasCameraFailed;
  const hasKeypad = isCameraOnly ? !isCameraWorking : !isScanning;
  // Where there is nothing but the camera, it also tells why it shows no picture.
  const hasCamera = !hasKeypad || (isCameraOnly && hasRoomAbove);

  function scanned(scannedCode: string) {
    onChange(scannedCode);
    props.handleActivateTicket(scannedCode);
  }

  return (
    <KeyboardAvoidingView behavior="padding" style={theme.style('flex-1 bg-surface')}>
      <View
        testID="bus-code-screen"
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={theme.style('flex-1 bg-inverse')}
      >
        {hasCamera ? (
          <CameraView
            permission={permission}
            letters={letters}
            top={top + HEADER}
            isOn={isInFront}
            hasFailed={hasCameraFailed}
            onFail={() => setHasCameraFailed(true)}
            onOtpComplete={scanned}
          />
        ) : (
          <View
            style={[
              theme.style(hasRoomAbove && 'flex-1 items-center justify-center'),
              hasRoomAbove ? { paddingTop: top + HEADER } : { height: top + HEADER },
            ]}
          >
            {hasRoomAbove && (
              <Button
                type="secondary"
                textKey={texts.ScanQRCode}
                prefix={<QrIcon fill={theme.text} />}
                testID="bus-code-scan-or-type"
                onPress={() => setIsScanning(true)}
              />
            )}
          </View>
        )}
        <View
          style={[
            theme.style('absolute inset-x-0 top-0 flex-row items-center gap-3 px-4'),
            { paddingTop: top, height: top + HEADER },
          ]}
        >
          {!isTabBarEmbedded && <BackButton onPress={goBack} />}
          <Text
            textKey={codePurposes[purpose].titleKey}
            type="subhead-700"
            tone="onInverse"
            accessibilityRole="header"
            numberOfLines={2}
            style={theme.style('flex-1')}
          />
          {props.onSearch && (
            <RoundButton
              testID="bus-number-search"
              accessibilityLabel={t(texts.SearchByBusNumber)}
              ground="surface"
              size={40}
              onPress={props.onSearch}
            >
              <LineIcon name="search" size={20} color={theme.text} />
            </RoundButton>
          )}
          {(!hasRoomAbove || isScanning) && !isCameraOnly && height > 0 && (
            <RoundButton
              testID="bus-code-scan-or-type"
              accessibilityLabel={t(isScanning ? texts.TypeBusCode : texts.ScanQRCode)}
              ground="surface"
              size={40}
              onPress={() => setIsScanning(!isScanning)}
            >
              {isScanning ? (
                <LineIcon name={keypad} size={22} strokeWidth={3} color={theme.text} />
              ) : (
                <QrIcon fill={theme.text} />
              )}
            </RoundButton>
          )}
        </View>
        <View
          style={[
            theme.style(
              'gap-3 px-4 pt-4 rounded-t-3xl bg-surface',
              hasCamera || hasRoomAbove ? 'shrink' : 'flex-1 justify-end',
            ),
            { paddingBottom: isTabBarEmbedded ? 12 : Math.max(bottom, 12) },
          ]}
        >
          {(hasCamera || height >= WITH_SUGGESTIONS) && (
            <SuggestedBuses isZazaBusFlow={props.isZazaBusFlow} onChoose={onChange} />
          )}
          <OtpEntry
            purpose={purpose}
            letters={letters}
            onChange={onChange}
            hasKeypad={hasKeypad}
            onActivate={props.handleActivateTicket}
            code={currentOtp}
            verdict={props.verdict}
            isLoading={props.isLoading}
            isListening={isInFront}
            isCramped={height > 0 && height < WITH_ROOMY_KEYS}
          >
            {props.children}
          </OtpEntry>
        </View>
      </View>
    </KeyboardAvoidingView>
  );
}
