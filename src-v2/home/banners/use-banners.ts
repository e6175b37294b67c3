/*
 * Joins the banners of the remote configuration with those of the content package. The configured
 * ones are there from the first render, while the others arrive by callback after mounting and are
 * added at the end.
 */
import { GlimraAPI } from '@glimra';
import { useEffect, useState } from 'react';
import { fieldsOf } from '@/api/codec/decoder';
import { useAppSelector } from '@/app/store/hooks';
import type {
  CarouselBannerConfig,
  CarouselBannerItem,
} from '@/config/remote-defaults/screens/home-sections';
import { selectLanguage } from '@/i18n/effective-language';

export interface HomeBannerItem extends CarouselBannerItem {
  id?: string;
  title?: string;
}

/** The content package's banners, as the carousel knows them. */
function fromContent(value: unknown): HomeBannerItem[] {
  // A banner without a picture becomes an empty list, which flatMap drops.
  const { id, title, imageUrl, link } = fieldsOf(value) as Record<string, string | undefined>;
  if (!imageUrl) return [];
  return [
    { id, title, imageUrl, onClick: link ? { actionName: 'openDeepLink', actionData: link } : undefined },
  ];
}

/** The operators' banners: those of the configuration, then those of the content package. */
export function useBanners({ carouselItems }: CarouselBannerConfig): HomeBannerItem[] {
  const language = useAppSelector(selectLanguage);
  const [ofContent, setOfContent] = useState<HomeBannerItem[]>([]);
  useEffect(() => {
    // The answer may come after the carousel is gone, and the flag then keeps it from setting
    // state.
    let isWanted = true;
    const take = (banners: unknown[]) => isWanted && setOfContent(banners.flatMap(fromContent));
    // The second callback does nothing, so when the package calls that one the configured banners
    // stay as they are.
    GlimraAPI.getBanners(take, () => undefined);
    return () => {
      isWanted = false;
    };
  }, []);
  // No list of languages, or an empty one, means the banner is for every language.
  const configured = carouselItems.filter(
    ({ languages }) => !languages?.length || languages.includes(language),
  );
  return [...configured, ...ofContent];
}
