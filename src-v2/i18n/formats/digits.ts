/** The zeros of the scripts in which riders may write numbers, from Arabic and Persian to Malayalam. */
const ZEROS = '٠۰०০੦૦୦௦౦೦൦';

const latinDigit = new Map<string, string>();
for (const zero of ZEROS)
  for (let value = 0; value < 10; value++)
    latinDigit.set(String.fromCharCode(zero.charCodeAt(0) + value), String(value));

/** The text with all its digits as 0 to 9. Keyboards in Arabic or Hindi may type others, also into a number field. */
export const latinDigits = (text: string) =>
  text.replace(/[\u0660-\u0D6F]/g, letter => latinDigit.get(letter) ?? letter);

export const digitsOf = (text: string) => latinDigits(text).replace(/\D/g, '');
