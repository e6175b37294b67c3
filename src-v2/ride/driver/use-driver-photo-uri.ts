import { useRideDriverPhotoMediaGetQuery } from '@/app/endpoints/driver-contact';
import { useAskOnReturn } from '@/app/session/use-ask-on-return';
import { useKnowYourDriverRideIdGetQuery } from './profile/driver-profile-endpoints';

/** The path in the backend's store of photos: the address holds it, or is it. */
function filePathOf(photo: string): string | undefined {
  if (photo.startsWith('data:')) return undefined;
  try {
    return new URL(photo).searchParams.get('filePath') ?? undefined;
  } catch {
    return photo.includes('filePath=') ? undefined : photo;
  }
}

/** A driver's photo as an address that can be shown; nothing while or where there is none. */
export function useDriverPhotoUri(photo = ''): string | undefined {
  const filePath = photo ? filePathOf(photo) : undefined;
  // Another driver may have taken over the ride: their photo isn't that of the one before.
  const { currentData, isError, refetch } = useRideDriverPhotoMediaGetQuery(
    { filePath: filePath ?? '' },
    { skip: !filePath },
  );
  // The ride's screen stays open for the whole ride, and the rider wants to know whom they sit with.
  useAskOnReturn(refetch, { enabled: isError });
  if (photo.startsWith('data:')) return photo;
  return filePath && currentData ? `data:image/jpeg;base64,${currentData}` : undefined;
}

/** The picture of the driver's own profile where it has one, else the ride's photo. */
export function useDriverProfilePhoto(rideId: string | undefined, photo?: string) {
  const { currentData } = useKnowYourDriverRideIdGetQuery(
    { rideId: rideId ?? '', isImages: true },
    { skip: !rideId },
  );
  const ofRide = useDriverPhotoUri(photo);
  const image = currentData?.response?.profileImage;
  return image ? `data:image/jpg;base64,${image}` : ofRide;
}
