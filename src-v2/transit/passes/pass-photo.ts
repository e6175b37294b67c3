/*
 * Prepares, uploads and shows the photo on a rider's pass. A new photo is shrunk and read as a
 * data address, then sent to the backend, and its bare Base64 is stored on the device under the
 * file id from the answer. The hook looks in that store first and asks the backend only when
 * nothing is there.
 */
import { useEffect } from 'react';
import { record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { quietly } from '@/app/async/quietly';
import { uploadFile } from '@/app/files/upload-file';
import { params, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { trustedNow } from '@/app/time/trusted-time';
import { readBase64, withTemporaryFile } from '@/platform/files/base64-file';
import { resizePhoto } from '@/platform/photos/photo-picker';
import { getCachedPassPhoto, savePassPhotoToCache } from './pass-cache';
import { DAY_MS } from './pass-dates';
import { useMultimodalPassPhotoMediaIdGetQuery } from './pass-endpoints';

const decodeIssueMediaUploadRes = record({ fileId: text });

const KEPT_AFTER_UPLOAD_MS = 2 * DAY_MS;
const PHOTO_SIZE = { maxSide: 500, quality: 0.5 };

/**
 * Photos are stored and fetched as bare Base64; this puts the prefix back for display.
 */
const asDataUri = (base64: string) => `data:image/jpeg;base64,${base64}`;

/** A photo that was just taken, small enough to hold and to send. */
export async function compressAndReadBase64(uri: string) {
  // When resizing fails, `small` is undefined and the original file is read instead, so the rider
  // still gets a photo, only a larger one.
  const small = await quietly('Error compressing image (fallback to original):', () =>
    resizePhoto(uri, PHOTO_SIZE),
  );
  return asDataUri(await readBase64(small ?? uri));
}

interface PhotoUpload {
  purchasedPassId: string;
  imeiNumber?: string;
  /** As a data address. */
  profilePicture: string;
  reupload?: boolean;
}

/** Gives a bought pass its photo. It rejects when the upload fails. */
export async function uploadPassProfilePicture({
  purchasedPassId,
  imeiNumber,
  profilePicture,
  reupload,
}: PhotoUpload) {
  // 'data:image/png;base64,AAAA' becomes 'AAAA'; a string without such a prefix stays as it is.
  const base64 = profilePicture.replace(/^data:image\/\w+;base64,/, '');
  const path =
    url`/multimodal/pass/${purchasedPassId}/uploadProfilePicture?` + params({ imeiNumber, reupload });
  const fields = { fileType: 'Image', reqContentType: 'image/jpeg' };
  const photo = { base64, fileName: `pass-photo-${purchasedPassId}.jpg`, contentType: 'image/jpeg' };
  const { fileId } = answer(decodeIssueMediaUploadRes)(
    await withTemporaryFile(photo, file => uploadFile({ path, file, fields })),
  );
  // Reached only when the upload succeeded and its answer could be decoded, so a failed upload
  // stores nothing.
  savePassPhotoToCache(fileId, base64, trustedNow() + KEPT_AFTER_UPLOAD_MS);
}

/** The rider's photo, from the device or else from the backend. It is kept on the device until the expiry. */
export function usePassPhotoWithStatus(
  mediaId: string | undefined,
  fallbackUri: string,
  expiresAtMs: number,
) {
  const cached = mediaId && getCachedPassPhoto(mediaId);
  // The '' only satisfies the type: without a media id the query is skipped.
  const { currentData, isFetching, isError, refetch } = useMultimodalPassPhotoMediaIdGetQuery(
    { mediaId: mediaId ?? '' },
    { skip: !mediaId || !!cached },
  );
  const photo = cached || currentData;

  // This also saves a photo that came from the store, so the two days given after an upload are
  // replaced by the caller's expiry. Past that expiry nothing is written.
  useEffect(() => {
    if (mediaId && photo && expiresAtMs > trustedNow()) savePassPhotoToCache(mediaId, photo, expiresAtMs);
  }, [mediaId, photo, expiresAtMs]);

  return { uri: photo ? asDataUri(photo) : fallbackUri, isFetching, retry: isError ? refetch : undefined };
}
