import { fieldsOf } from '@/api/codec/decoder';
import { type OfferModalAction, readOfferContent } from '@/offers/modal/offer-modal-content';

/** The operators may send the rider anywhere. */
function actionIn(json: unknown): OfferModalAction | undefined {
  const { type, url } = fieldsOf(json);
  if ((type !== 'openUrl' && type !== 'invokeUPI') || typeof url !== 'string') return undefined;
  return { type, url };
}

/** Reads a banner's offer; nothing when it is incomplete. */
export const toOfferContent = (data: unknown) => readOfferContent(data, actionIn);
