import { requireOptionalNativeModule } from 'expo';

interface StoreReview {
  /** Lets the store ask the rider for a review. The store may decide not to. */
  requestReview(): Promise<void>;
}

/** Missing in the browser, and where the host was built without `expo-store-review`. */
export const storeReview = requireOptionalNativeModule<StoreReview>('ExpoStoreReview');
