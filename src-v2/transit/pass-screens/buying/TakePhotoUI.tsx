/*
 * Draws the photo screen from props and reports taps through callbacks; beyond the camera's
 * readiness it keeps no state of its own. A frame of fixed shape holds the photo, a spinner while
 * the one on file is being fetched, or the live `Viewfinder`. The footer follows the same state:
 * retake and confirm with a photo, a capture button once the camera is ready, otherwise nothing.
 * The camera handle passes from `Viewfinder` through `cameraRef` to `onCapturePhoto`, so the
 * caller does the capturing.
 */
import { useRef, useState } from 'react';
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { PassAPIEntity } from '@/api/entities/transit/passes';
import { OpeningText } from '@/design/accessibility/OpeningText';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { OfferStrip } from '@/offers/strip/OfferStrip';
import type { CameraHandle } from '@/platform/camera/CameraPreview';
import type { PassPhoto } from '../../booking/pass/buy-pass';
import { formatDeadlineDayAndTime, formatPassDay } from '../../passes/pass-dates';
import { toSpokenBodyText } from '../../passes/pass-display';
import { passTexts as texts } from '../../passes/pass-texts';
import { lookOf, PassThumbnail } from '../card/pass-art';
import { PassPrice } from './PassOptions';
import { Viewfinder } from './Viewfinder';

interface TakePhotoUIProps {
  photo?: PassPhoto;
  /** Nothing when a bought pass only gets a new photo. */
  purchase?: { pass: PassAPIEntity; startDate: number; endDate: number };
  photoUploadTimeLimit?: string;
  isResolvingExistingPhoto: boolean;
  isCapturing: boolean;
  isBusy: boolean;
  onCapturePhoto(camera: CameraHandle): void;
  onRetakePhoto(): void;
  onConfirmAndPay(): void;
}

/**
 * Takes the fields of `purchase` as its props, so it can be rendered only where there is a
 * purchase. The dates are shown as given, with no reckoning here.
 */
function PurchaseSummary({ pass, startDate, endDate }: NonNullable<TakePhotoUIProps['purchase']>) {
  const theme = useTheme();
  return (
    <View style={theme.style('gap-2 p-3 rounded-[20px] bg-page')}>
      <View style={theme.style('flex-row items-center gap-3')}>
        <PassThumbnail look={lookOf(pass)} />
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={pass.name ?? pass.code} type="callout-1" />
          <Text
            textKey={texts.PassValidFromTo}
            args={[formatPassDay(startDate), formatPassDay(endDate)]}
            type="body-6"
            tone="muted"
          />
        </View>
        <PassPrice pass={pass} />
      </View>
      <OfferStrip offer={pass.offer} toSpoken={toSpokenBodyText} />
    </View>
  );
}

/**
 * `on` gathers the three callbacks that aren't named in the parameters, hence `on.onRetakePhoto`
 * and the like below.
 */
export function TakePhotoUI({
  photo,
  purchase,
  photoUploadTimeLimit,
  isResolvingExistingPhoto,
  isCapturing,
  isBusy,
  ...on
}: TakePhotoUIProps) {
  const theme = useTheme();
  const t = useTranslate();
  const cameraRef = useRef<CameraHandle>(null);
  // Set by `Viewfinder`, which also reports false when it unmounts. So after a photo is put aside,
  // the capture button waits until the new preview is ready.
  const [isCameraReady, setIsCameraReady] = useState(false);
  const { width, height } = useWindowDimensions();
  // Height is 1.15 times the width, capped at 48% of the window's height. A 360 by 800 window
  // gives min(377.2, 384) = 377.2, so the frame is 328 wide. At 390 by 844 the cap wins: 405.12
  // high and about 352 wide.
  const frameHeight = Math.min((width - 32) * 1.15, height * 0.48);
  // The width is worked back from the height, so the shape holds when the height cap applies.
  // `Viewfinder` gets the same frame, so photo and preview take up the same space.
  const frame = [
    theme.style('self-center items-center justify-center rounded-[28px] overflow-hidden bg-fill'),
    { width: frameHeight / 1.15, height: frameHeight },
  ];

  // While busy, retake is disabled so that the photo can't be swapped under a running purchase or
  // upload. Without a purchase the amount falls back to 0, but the button then uses the upload
  // text. The capture button checks the ref before use, because it is null whenever no preview is
  // mounted.
  const footer = photo ? (
    <View style={theme.style('flex-row gap-2')}>
      <Button
        type="secondary"
        textKey={texts.RetakePassPhoto}
        prefix={<LineIcon name="refresh" size={18} />}
        testID="pass-retake-photo"
        disabled={isBusy}
        onPress={on.onRetakePhoto}
      />
      <View style={theme.style('flex-1')}>
        <Button
          textKey={purchase ? texts.PassPayAmount : texts.UploadPassPhoto}
          args={[amountText(purchase?.pass.amount ?? 0)]}
          testID="pass-confirm-and-pay"
          isLoading={isBusy}
          onPress={on.onConfirmAndPay}
        />
      </View>
    </View>
  ) : (
    isCameraReady && (
      <Button
        textKey={texts.TakePassPhoto}
        testID="pass-capture-photo"
        isLoading={isCapturing}
        onPress={() => cameraRef.current && on.onCapturePhoto(cameraRef.current)}
      />
    )
  );

  // Called only when there is a photo or one is being resolved, so having no photo here means
  // still waiting, and the spinner fits.
  function picture() {
    if (photo)
      return (
        <Image
          testID="pass-photo-taken"
          source={{ uri: photo.uri }}
          accessibilityLabel={t(texts.YourPassPhoto)}
          style={StyleSheet.absoluteFill}
        />
      );
    return <ActivityIndicator size="large" color={theme.faint} aria-label={t('Loading')} />;
  }

  return (
    <Screen titleKey={photo ? texts.YourPassPhoto : texts.PassPhotoTitle} footer={footer} testID="take-photo">
      <View style={theme.style('gap-4')}>
        {photo || isResolvingExistingPhoto ? (
          <View style={frame}>{picture()}</View>
        ) : (
          <Viewfinder cameraRef={cameraRef} style={frame} onReadyChange={setIsCameraReady} />
        )}
        <OpeningText
          textKey={photo?.source === 'existing' ? texts.PassPhotoOnFile : texts.PassPhotoAdvice}
          type="body"
          tone="muted"
          style={theme.style('text-center')}
        />
        {photoUploadTimeLimit && (
          <Text
            textKey={texts.PassPhotoDeadline}
            args={[formatDeadlineDayAndTime(photoUploadTimeLimit)]}
            type="body-5"
            style={theme.style('text-center')}
          />
        )}
        {purchase && <PurchaseSummary {...purchase} />}
      </View>
    </Screen>
  );
}
