import type { AppConfig } from '@/config/editions/app-config';

/** Which of the two designs the cashback surfaces take. */
export const selectCashbackPromoVariant = ({ uiConfig }: AppConfig): 'milestone' | 'classic' =>
  uiConfig.useNewOffersUI ? 'milestone' : 'classic';
