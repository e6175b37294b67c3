import { amountText } from '@/i18n/formats/money';
import { getTranslationString } from '@/i18n/translate';
import { resultTexts as texts } from './result-texts';

/** What an order is for. */
export interface Product {
  amount?: number;
  isPass: boolean;
  /** As it stands within a sentence. */
  name: string;
}

/** "ticket" or "bus pass", within a sentence. */
export const productWord = (isPass: boolean) =>
  getTranslationString(isPass ? texts.ProductBusPass : texts.ProductTicket).toLowerCase();

export const amountLine = ({ amount, isPass }: Omit<Product, 'name'>) =>
  amount === undefined
    ? ''
    : getTranslationString(isPass ? texts.BusPassAmountColonRupee : texts.TicketAmountColonRupee, [
        amountText(amount),
        // The text has a rupee's sign too.
      ]).replace(/₹(?=[₹€$])/, '');
