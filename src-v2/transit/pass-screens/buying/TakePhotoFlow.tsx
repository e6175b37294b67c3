/*
 * Holds the state behind the photo screen and leaves the drawing to `TakePhotoUI`.
 * `route.uploadMode` splits the work: without it the confirmed photo goes to `buy` along with the
 * pass and start day, with it the photo is uploaded for a pass already bought. The photo is either
 * one just captured or the one on file, and confirming does nothing until there is one.
 */
import { useEffect, useState } from 'react';
import { logPrefixEvent } from '@/app/analytics/click-events';
import { logEvent } from '@/app/analytics/log-event';
import { quietly } from '@/app/async/quietly';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { popTo } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useStillHere } from '@/app/routes/use-still-here';
import { tellFailure } from '@/design/toast/tell-failure';
import type { CameraHandle } from '@/platform/camera/CameraPreview';
import { type PassPhoto, passProfilePictureUploadHandler, useBuyPass } from '../../booking/pass/buy-pass';
import { DAY_MS, resolveConfirmDates } from '../../passes/pass-dates';
import { compressAndReadBase64, usePassPhotoWithStatus } from '../../passes/pass-photo';
import { passTexts as texts } from '../../passes/pass-texts';
import { recentPasses } from '../../passes/refresh-passes';
import { TakePhotoUI } from './TakePhotoUI';

/**
 * Takes the photo for a pass, or keeps the one on file. Then it buys the pass,
 * or gives a bought one the photo.
 */
export function TakePhotoFlow(route: ScreenProps<'takePhoto'>) {
  const { passPhotoMediaId: mediaId, photoUploadTimeLimit } = route;
  // Being undefined is how the rest of the component recognises upload mode.
  const purchase = route.uploadMode
    ? undefined
    : { pass: route.selectedPass, ...resolveConfirmDates(route.selectedPass, route.startDate) };
  const onFile = usePassPhotoWithStatus(purchase && mediaId, '', purchase ? purchase.endDate + DAY_MS : 0);
  /** `null` once the rider has put a photo aside. */
  const [taken, setTaken] = useState<string | null>();
  // Capturing and uploading have separate guards, so each blocks only a second run of itself.
  const capturing = useOneAtATime();
  const uploading = useOneAtATime();
  const isStillHere = useStillHere();
  const { isBuying, buy } = useBuyPass();

  // The photo on file counts only while `taken` is undefined. After a retake it is `null`, which
  // keeps the old photo from coming back in place of the camera.
  const existing =
    taken === undefined && onFile.uri
      ? ({ source: 'existing', uri: onFile.uri, mediaId } as const)
      : undefined;
  // `purchase` is a new object on each render, so the effect depends on this boolean instead and
  // doesn't run again every time.
  const isPurchase = !!purchase;
  useEffect(() => {
    // Asked for while the photo is taken, so that paying doesn't wait for them.
    if (isPurchase) void recentPasses();
  }, [isPurchase]);
  const photo: PassPhoto | undefined = taken ? { source: 'captured', uri: taken } : existing;

  async function handleCapturePhoto(camera: CameraHandle) {
    // No shot or no compressed result leaves `uri` empty. That is logged as a failure and `taken`
    // stays as it was, so the rider can try again.
    const uri = await quietly('Error capturing photo:', async () => {
      const shot = await camera.capture();
      return shot && compressAndReadBase64(shot);
    });
    logPrefixEvent('USER_CAPTURE_PHOTO', uri ? 'success' : 'failure');
    if (uri) setTaken(uri);
    else tellFailure(texts.PassPhotoNotTaken);
  }

  function onConfirmAndPay() {
    if (!photo) return;
    if (!route.uploadMode) return buy(route.selectedPass, route.startDate, { photo });
    uploading.run(async () => {
      const isUploaded = await passProfilePictureUploadHandler(
        route.purchasedPassId,
        photo.uri,
        route.reupload,
      );
      // A failed upload leaves the photo in place for another try. After a good one the rider is
      // taken back only if still on this screen, since the upload may finish after they have moved
      // on.
      if (!isUploaded) tellFailure(texts.PassPhotoNotUploaded);
      else if (isStillHere()) popTo('passesTab_homeScreen');
    });
  }

  return (
    <TakePhotoUI
      photo={photo}
      purchase={purchase}
      photoUploadTimeLimit={photoUploadTimeLimit}
      onConfirmAndPay={onConfirmAndPay}
      isResolvingExistingPhoto={taken === undefined && onFile.isFetching}
      isCapturing={capturing.isRunning}
      isBusy={isBuying || uploading.isRunning}
      onCapturePhoto={camera => capturing.run(() => handleCapturePhoto(camera))}
      onRetakePhoto={() => {
        logEvent('USER_RETAKE_PHOTO');
        setTaken(null);
      }}
    />
  );
}
