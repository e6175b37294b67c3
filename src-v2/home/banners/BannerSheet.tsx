/*
 * Shows the offer or promotion that a pressed banner opens. The sheet's name in the press selects
 * a shared ref, which goes to the modal and is then used here to present it.
 */
import { useEffect } from 'react';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { UlvoOfferModal } from '@/offers/modal/UlvoOfferModal';
import { PromotionalModal, readPromotion } from '../promotion/PromotionalModal';
import type { BannerPress } from './banner-press';

export type SheetPress = Extract<BannerPress, { opens: 'promotion' | 'offer' }>;

/** The sheet of the banner that was pressed. It opens with its first render. */
export function BannerSheet({ press }: { press: SheetPress }) {
  const sheetRef = refsContext[press.sheet];
  // React attaches refs before it runs effects, so a modal that mounts with this component can
  // already be presented.
  useEffect(() => sheetRef.current?.present(), [sheetRef]);
  if (press.opens === 'offer') return <UlvoOfferModal sheetRef={sheetRef} offer={press.offer} />;
  // The data is still raw configuration. If it can't be read as a promotion, nothing is rendered.
  const promotion = readPromotion(press.data);
  return promotion.ok && <PromotionalModal sheetRef={sheetRef} promotion={promotion.value} />;
}
