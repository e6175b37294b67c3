import type { PromoCard } from '@/api/entities/money/combined-offers';
import { isWithinTimeWindow } from '@/app/time/time-window';
import type { homeUi } from '@/config/editions/defaults/home-ui';
import { isResolvedLottieUri } from '@/design/animations/resolve-animation';
import { isHttpUrl } from '@/platform/web-page/web-page-props';
import type { LiveRewardCard } from './live-reward-endpoint';

/** The card at the top of the home sheet, whoever has sent it. */
export interface HomePromoCard {
  header: string;
  title: string;
  subtitle: string;
  subtitleInfo: string;
  /** A web address, or empty. */
  imageUrl: string;
  lottieUrl?: string;
  textColor: string;
  bgGradientColors: string[];
}

/** Nothing when the card would have neither a title nor a picture. */
export function toPromoCard(card: PromoCard | undefined): HomePromoCard | undefined {
  if (!card) return undefined;
  const { title = '', header = '', subtitle = '', subtitleInfo = '', textColor = '' } = card;
  const image = card.imageUrl?.trim() ?? '';
  const imageUrl = isHttpUrl(image) ? image : '';
  const lottie = card.lottieUrl?.trim() ?? '';
  const lottieUrl = isResolvedLottieUri(lottie) ? lottie : undefined;
  if (!title && !imageUrl && !lottieUrl) return undefined;
  const bgGradientColors = card.bgGradientColors ?? [];
  return { header, title, subtitle, subtitleInfo, imageUrl, lottieUrl, textColor, bgGradientColors };
}

export const fromLiveRewardCard = (card: LiveRewardCard | undefined) =>
  toPromoCard(card && { ...card, imageUrl: card.image, lottieUrl: card.lottie });

type Advertisement = (typeof homeUi)['showHomeAdvertisement'];

/** The advertisement that an edition is configured with, while one of its windows is open. */
export function fromRemoteAdvertisement(advertisement: Advertisement | undefined, time?: number) {
  if (!advertisement?.enabled) return undefined;
  const { activeWindows, image, lottie, ...card } = advertisement;
  if (activeWindows && !activeWindows.some(window => isWithinTimeWindow(window, time))) return undefined;
  return toPromoCard({ ...card, imageUrl: image, lottieUrl: lottie });
}

/** "Use code: CITY20" as its label and the code; nothing for a line of another form. */
export function toPromoCodeLine(line: string) {
  const [, label = '', code = ''] = /^(.*?:)\s*([\w-]+)$/.exec(line.trim()) ?? [];
  return label === ':' || !code ? undefined : { label: label.trim(), code };
}
