/** An Open Location Code, also inside longer text. */
const PLUS_CODE = /[23456789CFGHJMPQRVWX]{2,8}\+[23456789CFGHJMPQRVWX]{2,3}/i;

export const isPlusCodeToken = (text: string) => PLUS_CODE.test(text);

/** The parts between the commas of an address. */
export const partsOf = (text: string) =>
  text
    .split(',')
    .map(part => part.trim())
    .filter(Boolean);

/** "7JVW+2Q, MG Road, Bengaluru" as "MG Road, Bengaluru". */
export const stripPlusCode = (text: string) =>
  partsOf(
    text
      .split(',')
      .map(part => part.replace(PLUS_CODE, '').replace(/\s+/g, ' '))
      .join(','),
  ).join(', ');

/** The first part of an address, and the rest of it. */
export function getLocationHeadings(text: string): { heading: string; subHeading?: string } {
  const [heading = '', ...rest] = partsOf(stripPlusCode(text));
  return { heading, subHeading: rest.join(', ') || undefined };
}
