/**
 * Supplies the starting values of the home screen: its designs, sheet heights, greeting,
 * promotions and banners. Most extras start switched off or empty, and the designs start as
 * `classic`. The casts matter because types are derived from such records: without them an empty
 * list or an `undefined` would admit no other value later.
 */
type RecentSearchesDesign = 'classic' | 'ferrox' | 'sivrel' | 'sivrelLocationMemory';

/**
 * Every field may be missing, also in an advertisement that is enabled, and a window may lack its
 * start or its end, so readers have to handle each gap. The default sets only `enabled: false`.
 */
interface HomeAdvertisement {
  enabled?: boolean;
  /** Without windows it always shows. */
  activeWindows?: { start?: string; end?: string }[];
  header?: string;
  title?: string;
  subtitle?: string;
  subtitleInfo?: string;
  image?: string;
  lottie?: string;
  textColor?: string;
  bgGradientColors?: string[];
}

/** The home screen and its offers. */
export const homeUi = {
  homeScreenVariants: {
    greetingHeader: false,
    searchBar: 'classic' as 'classic' | 'ferrox' | 'sivrel',
    footer: 'classic' as 'classic' | 'ferrox',
    famousSpots: 'classic' as 'classic' | 'ferrox',
    recentSearches: 'classic' as RecentSearchesDesign,
    /** Goes before `recentSearches` where it is set. */
    recentSearchesV2: undefined as RecentSearchesDesign | undefined,
  },
  homeScreenMapPaddingBottom: 320,
  /** Points, or shares of the screen's height. */
  homeScreenSnapPoints: ['45%', '90%'] as (number | string)[],
  homeHeaderGreetingConfig: {
    showGreeting: false,
    /** Each line by language. */
    lines: [] as Record<string, string>[],
  },
  homePromoCardPriority: ['offers', 'liveRewards'] as ('offers' | 'liveRewards')[],
  homePromoCardOpensSearch: false,
  showPromoCardGreeting: false,
  showHomeAdvertisement: { enabled: false } as HomeAdvertisement,
  useNewOffersUI: false,
  useOffersPromotionFlow: false,
  showApplyCouponBar: false,
  cashbackImageUrl: '',
  homeSuffixButtonPriority: [] as string[],
  currentLocationMarkerColor: '#2B292D',
  showUnserviceableInterface: false,
  slowInternetConfig: { showSlowInternetSnackbar: true },
};
