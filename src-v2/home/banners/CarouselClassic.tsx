/*
 * Shows the home screen's banners as pages that turn by themselves, with dots below them. The
 * pages come from useBanners, and useAdPage may add one for an ad. A press either triggers a home
 * action or is kept in state, which mounts a sheet for it. The timer and the pager both change one
 * shared index.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { lazyPart } from '@/app/routes/lazy-screen';
import { useIsVisible } from '@/app/session/use-is-visible';
import type { CarouselBannerConfig } from '@/config/remote-defaults/screens/home-sections';
import { PaginationDots } from '@/design/pager/PaginationDots';
import { SlidePager } from '@/design/pager/SlidePager';
import { tailwind } from '@/design/styling/utility-classes';
import { AD_SLOT_ID, insertAdSlot, isAdSlot } from '@/offers/ads/native/carousel-ad-slot';
import { triggerHomeAction } from '../actions/home-actions';
import { HidingBoundary } from '../content/section/SectionSlot';
import { Banner, BannerType } from './Banner';
import type { SheetPress } from './BannerSheet';
import { pressOf, subjectOf } from './banner-press';
import { bannerTexts } from './banner-texts';
import { useAdPage } from './use-ad-page';
import { type HomeBannerItem, useBanners } from './use-banners';

/**
 * Imported dynamically, so loading the carousel doesn't in itself load the code of the sheets or
 * the ads.
 */
const BannerSheet = lazyPart(async () => (await import('./BannerSheet')).BannerSheet);
const CarouselAd = lazyPart(async () => (await import('./CarouselAd')).CarouselAd);

const SHOWN_MS = 5000;

/**
 * Only sharing the app has words of its own. For the rest, undefined lets Banner fall back to its
 * default meaning.
 */
function meaningOf(banner: HomeBannerItem) {
  const press = pressOf(banner);
  return press?.opens === 'action' && press.action.actionName === 'shareApp'
    ? bannerTexts.InviteYourFriends
    : undefined;
}

/** Turns the pages while they are in sight, until the rider turns one. Never with reduced motion. */
function useTurningPages(count: number) {
  // May point past the last page once the list has shrunk, so it is clamped before it is handed
  // out.
  const [index, setIndex] = useState(0);
  const [isTurned, setIsTurned] = useState(false);
  const isVisible = useIsVisible();
  const isStill = useReducedMotion();
  const isTurning = isVisible && !isStill && !isTurned && count > 1;
  // Runs again when the count changes, because the timer's callback holds the count it was made
  // with. With three pages the index goes 0, 1, 2, 0.
  useEffect(() => {
    if (!isTurning) return undefined;
    const timer = setInterval(() => setIndex(shown => (shown + 1) % count), SHOWN_MS);
    return () => clearInterval(timer);
  }, [isTurning, count]);
  // If page 3 of four is shown and the ad page goes away, the index becomes 2. With no pages it is
  // -1, but the carousel returns null before using it.
  return {
    index: Math.min(index, count - 1),
    // Ends the automatic turning for as long as this component stays mounted, as nothing sets
    // isTurned back.
    turnTo(chosen: number) {
      setIsTurned(true);
      setIndex(chosen);
    },
  };
}

/** The operators' banners, one page each. */
export function CarouselClassic({ config }: { config: CarouselBannerConfig }) {
  const banners = useBanners(config);
  const adPage = useAdPage(config.adSlot);
  // The ad joins the list as a marker item, which the slides recognise by its id and replace with
  // the ad itself.
  const pages = adPage ? insertAdSlot(banners, { id: AD_SLOT_ID, imageUrl: '' }, adPage.position) : banners;
  const { index, turnTo } = useTurningPages(pages.length);
  // The count is the sheet's key. Pressing the same banner twice gives 1 and then 2, so the sheet
  // mounts anew and presents itself again.
  const [opened, setOpened] = useState<{ press: SheetPress; count: number }>();
  // Must stay below the hooks, which have to run in the same order on each render. It looks at the
  // banners and not the pages, so an ad alone doesn't make a carousel.
  if (banners.length === 0) return null;

  const handleBannerClick = (banner: HomeBannerItem) => {
    const press = pressOf(banner);
    if (press?.opens === 'action')
      void triggerHomeAction(press.action.actionName, { ...press.action, source: 'CAROUSEL_BANNER' });
    else if (press) setOpened(last => ({ press, count: (last?.count ?? 0) + 1 }));
  };
  // An ad that throws while rendering is reported as not loaded, through the same callback that
  // the ad uses itself, and the banners stay up.
  return (
    <View testID="home-carousel" style={tailwind.style('pt-8 gap-3')}>
      <View style={{ height: config.maxHeight }}>
        <SlidePager
          index={index}
          onIndexChange={turnTo}
          slides={pages.map(banner =>
            adPage && isAdSlot(banner.id ?? '') ? (
              <HidingBoundary key={AD_SLOT_ID} name="ad" onFailure={() => adPage.onResolved(false)}>
                <CarouselAd {...adPage} height={config.maxHeight} />
              </HidingBoundary>
            ) : (
              <Banner
                key={banner.imageUrl}
                imageSource={banner.imageUrl}
                bannerId={banner.id}
                meaning={meaningOf(banner)}
                subject={subjectOf(banner)}
                title={banner.title}
                bannerType={BannerType.ImageBanner}
                containerStyle={{ height: config.maxHeight }}
                onClick={() => handleBannerClick(banner)}
              />
            ),
          )}
        />
      </View>
      {pages.length > 1 && <PaginationDots count={pages.length} index={index} />}
      {opened && <BannerSheet key={opened.count} press={opened.press} />}
    </View>
  );
}
