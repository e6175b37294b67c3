/*
 * Puts the way of buying a pass through two shared checks, with camera, permissions, photos and
 * files replaced.
 */
import { everyCallFailsOnce, worksWithNewerBackend } from '@/testing/every-call-fails-once';
import { buyPassWay } from '@/testing/ways/ticket-ways';

// Jest hoists these calls above the imports, so the factories must use require.
jest.mock('@/platform/camera/CameraPreview', () => require('@/testing/fake-camera').camera);
jest.mock('@/platform/permissions/media-permissions', () => require('@/testing/fake-camera').permissions);
jest.mock('@/platform/photos/photo-picker', () => require('@/testing/fake-camera').photos);
jest.mock('@/platform/files/base64-file', () => require('@/testing/fake-camera').base64File);
jest.mock('@/platform/files/form-part', () => require('@/testing/fake-camera').formPart);

everyCallFailsOnce(buyPassWay);
worksWithNewerBackend(buyPassWay);
