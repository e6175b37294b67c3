import type { AnyTextKey } from '@/i18n/translate';
import { bannerTexts as texts } from './banner-texts';
import type { BottomSheetTopBannerType } from './banner-type';

/** What a rider with special assistance may write to the driver, whom nobody else tells of it. */
export const helpWishes: Partial<Record<BottomSheetTopBannerType, AnyTextKey>> = {
  Blind: texts.IAmBlind,
  Deaf: texts.IAmDeaf,
  Locomotor: texts.IHaveTroubleWalking,
  OtherDisability: texts.INeedSomeHelp,
};
