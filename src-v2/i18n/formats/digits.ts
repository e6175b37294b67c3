import { CURRENCY_SYMBOL } from '@/config/running-edition';

/** The zeros of the scripts in which riders may write numbers, from Arabic and Persian to Malayalam. */
const ZEROS = '٠۰०০੦૦୦௦౦೦൦';

const latinDigit = new Map<string, string>();
for (const zero of ZEROS)
  for (let value = 0; value < 10; value++)
    latinDigit.set(String.fromCharCode(zero.charCodeAt(0) + value), String(value));

/**
 * The text with all its digits as 0 to 9. Keyboards in Arabic or Hindi may type
 * others, also into a number field.
 */
export const latinDigits = (text: string) =>
  text.replace(/[\u0660-\u0D6F]/g, letter => latinDigit.get(letter) ?? letter);

export const digitsOf = (text: string) => latinDigits(text).replace(/\D/g, '');

/** In euros "1,50" is one and a half. In rupees a comma only parts the thousands, as in "1,500". */
const centsMark = () => (CURRENCY_SYMBOL.value === '₹' ? /[.٫]/ : /[.,٫]/);

/** An amount as the rider types it: its digits and, after a mark, its cents. */
export function typedAmountOf(text: string, longest?: number): string {
  const latin = latinDigits(text);
  const [mark = ''] = centsMark().exec(latin) ?? [];
  const [whole = '', ...rest] = mark ? latin.split(mark) : [latin];
  const cents = digitsOf(rest.join('')).slice(0, 2);
  return digitsOf(whole).slice(0, longest) + mark + cents;
}

export const amountTyped = (text: string) => Number(text.replace(/[,٫]/, '.')) || 0;
