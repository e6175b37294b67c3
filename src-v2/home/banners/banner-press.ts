import { fieldsOf, isObject } from '@/api/codec/decoder';
import type { BannerAction, CarouselBannerItem } from '@/config/remote-defaults/screens/home-sections';
import type { OfferModalContent } from '@/offers/modal/offer-modal-content';
import { toOfferContent } from './offer-content';

/** The sheets that banners can name. Configuration is JSON, so it has no references of its own. */
const sheets = ['carouselModalRef', 'ulvoModalRef'] as const;
type SheetName = (typeof sheets)[number];

export type BannerPress =
  | { opens: 'promotion'; sheet: SheetName; data: unknown }
  | { opens: 'offer'; sheet: SheetName; offer: OfferModalContent }
  | { opens: 'action'; action: BannerAction }
  | undefined;

type Pressed = Pick<CarouselBannerItem, 'onClick' | 'onClickV2'>;

/** What a banner is about, in the words of what it opens: the title of a sheet, or the name of a place. */
export function subjectOf({ onClickV2, onClick }: Pressed) {
  const { title, name } = fieldsOf((onClickV2 ?? onClick)?.actionData);
  return [title, name].find(text => typeof text === 'string' && text !== '') as string | undefined;
}

/** What a press on a banner does; nothing when its configuration makes no sense. */
export function pressOf({ onClickV2, onClick }: Pressed): BannerPress {
  const action = onClickV2 ?? onClick;
  if (!action) return undefined;
  const { actionName, actionData: data } = action;
  if (actionName !== 'openModal' && actionName !== 'openUlvoModal') return { opens: 'action', action };

  const sheet = sheets.find(name => isObject(data) && data.modalRef === name);
  if (!sheet) return undefined;
  if (actionName === 'openModal') return { opens: 'promotion', sheet, data };
  const offer = toOfferContent(data);
  return offer ? { opens: 'offer', sheet, offer } : undefined;
}
