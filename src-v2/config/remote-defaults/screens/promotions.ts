import { everyCity } from '../cities';

/** The boating place among the places and events; null where there is none. */
export const defaultBoatingPlaceIdConfig = everyCity({ boatingPlaceId: null as string | null });

export const defaultMoviePromotionalConfig = everyCity({
  enabled: false,
  images: { detailBanner: '', redeemBanner: '', promotionBanner: '' },
  detailBannerUrl: '',
  getAppUrl: '',
});

export interface CityAdImage {
  enabled: boolean;
  /** By the screen they show on. */
  images: { rideConfirmed: string; reviewFeedback: string };
  redirectUrl?: string;
}

export const defaultCityBaseAdImage = everyCity<CityAdImage>({
  enabled: false,
  images: { rideConfirmed: '', reviewFeedback: '' },
});
