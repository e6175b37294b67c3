/*
 * Hands the boarding way to the shared fault checks, with the camera preview and media permissions
 * replaced by fakes.
 */
import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { boardingWay } from '@/testing/ways/boarding-way';

jest.mock('@/platform/camera/CameraPreview', () => require('@/testing/fake-camera').camera);
jest.mock('@/platform/permissions/media-permissions', () => require('@/testing/fake-camera').permissions);

everyCallFailsOnce(boardingWay);
