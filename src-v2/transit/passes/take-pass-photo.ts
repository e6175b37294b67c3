import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { navigate } from '@/app/routes/navigate';

/** Opens the camera for the photo of a bought pass; `reupload` replaces one that is there. */
export const takePassPhoto = (
  { id: purchasedPassId, photoUploadTimeLimit }: PurchasedPassAPIEntity,
  reupload: boolean,
) => navigate('takePhoto', { uploadMode: true, purchasedPassId, photoUploadTimeLimit, reupload });
