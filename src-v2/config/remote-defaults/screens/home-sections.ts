/*
 * Describes the content of the home screen's sections and supplies its defaults by city. The
 * interfaces give the shape of banners, explore spots, rentals, intercity trips and events, while
 * the constants below them fill in what a city has by default. Most of these lists start out
 * empty, with sample-sized entries for bangalore alone in rentals and intercity trips.
 */
import { DEFAULT_ASSET_DOMAIN } from '../../build-addresses';
import { everyCity } from '../cities';

export type HomeSection =
  'VELKA_SERVICES' | 'BANNERS' | 'HOURLY_RENTALS' | 'INTERCITY_RECOMMENDATIONS' | 'NEARBY_EVENTS' | 'EXPLORE';

/**
 * The type argument makes the compiler reject a section name that is not in HomeSection; all six
 * are listed here.
 */
export const defaultHomeScreenModulesConfig = everyCity<HomeSection[]>([
  'VELKA_SERVICES',
  'BANNERS',
  'HOURLY_RENTALS',
  'INTERCITY_RECOMMENDATIONS',
  'NEARBY_EVENTS',
  'EXPLORE',
]);

export interface BannerAction {
  actionName: string;
  actionData?: unknown;
}

export interface CarouselBannerItem {
  imageUrl: string;
  onClick?: BannerAction;
  /** Goes before `onClick`. */
  onClickV2?: BannerAction;
  languages?: string[];
}

export interface CarouselBannerConfig {
  carouselItems: CarouselBannerItem[];
  maxHeight: number;
  /** A page for an ad among the banners, in the transit edition. */
  adSlot?: {
    enabled?: boolean;
    position?: number;
    radius?: number;
    format?: string;
    unitCode?: string;
    sizes?: string[];
  };
}

/**
 * The asset domain is a bare host, so each address adds the scheme and path itself.
 */
export const defaultBannerConfig = everyCity<CarouselBannerConfig>({
  carouselItems: [
    {
      imageUrl: `https://${DEFAULT_ASSET_DOMAIN}/banners/invite-friends.png`,
      onClick: { actionName: 'shareApp' },
    },
  ],
  maxHeight: 200,
});

/** Texts by language name. */
type Localized = Record<string, string>;

export interface ExploreItem {
  name: string;
  localizedName?: Localized;
  description?: string;
  localizedDescription?: Localized;
  subTitle?: string;
  localizedSubTitle?: Localized;
  /** A spot that only opens a page needs no place. */
  lat?: number;
  lon?: number;
  address?: string;
  image?: string;
  /** What kind of place it is, such as "park". */
  category?: string;
  /** The page that a press opens in place of a ride. */
  dynamic_action?: { contents?: { url?: string } };
}

export const defaultExploreItems = everyCity<ExploreItem[]>([]);

export interface HourlyRental {
  image: string;
  title: string;
  description: string;
  /** Hours. */
  duration: number;
  fare: number;
}

/**
 * The second argument gives bangalore its own list in place of the empty one. The price stands
 * twice, as the number 270 and within the description, so both have to change together.
 */
export const defultHourlyRentalConfig = everyCity<HourlyRental[]>([], {
  bangalore: [
    {
      image: `https://${DEFAULT_ASSET_DOMAIN}/rentals/three-hours.png`,
      title: '3hr Rides',
      description: '270 onwards',
      duration: 3,
      fare: 270,
    },
  ],
});

/**
 * Intercity trips must have one of these, while an event may go without.
 */
interface RideData {
  title: string;
  fullAddress: string;
  lat: number;
  lon: number;
}

export interface IntercityRecommendation {
  image: string;
  title: string;
  description: string;
  fare: number;
  buttonImage: string;
  rideData: RideData;
}

/**
 * As with rentals, the fare of 3200 is repeated as text in the description and must be kept equal
 * by hand.
 */
export const defaultIntercityRecommendations = everyCity<IntercityRecommendation[]>([], {
  bangalore: [
    {
      image: `https://${DEFAULT_ASSET_DOMAIN}/intercity/coorg.png`,
      title: 'Trip to Coorg',
      description: '3200',
      fare: 3200,
      buttonImage: `https://${DEFAULT_ASSET_DOMAIN}/intercity/book.png`,
      rideData: { lat: 12.4314273, lon: 75.7142703, title: 'Coorg', fullAddress: 'Coorg, Karnataka, India' },
    },
  ],
});

export interface NearbyEvent {
  /** No two events of a city have the same title. */
  title: string;
  subtitle?: string;
  subtitle2?: string;
  image?: string;
  buttonImage?: string;
  buttonTitle?: string;
  buttonBg?: string;
  buttonTextColor?: string;
  action?: string;
  actionPayload?: string;
  rideData?: RideData;
}

/**
 * The cast gives the empty list its element type; without it, strict inference would take it as a
 * list that can hold nothing.
 */
export const defultNearbyEventsConfig = everyCity({
  eventsCell: [] as NearbyEvent[],
  topTitle: '',
  bottomImageUrl: '',
  topLottieUrl: '',
  backgroundColor: '',
});
