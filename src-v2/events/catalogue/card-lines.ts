/*
 * Works out the text lines on a place's card, as props to be spread into a Text. A line is either
 * a text key with arguments or ready words that need no translation. Arguments that must
 * themselves be translated are wrapped by translated.
 */
import type { TicketPlace } from '@/api/entities/transit/ticket-places';
import type { TextProps } from '@/design/text/Text';
import { eventsTexts as texts } from '../events-texts';
import { convertUTCToISTAnd12HourFormat } from '../time/visit-time';

type Line = Pick<TextProps, 'textKey' | 'args' | 'textWithoutTranslation'>;

const SEPARATOR = '  ●  ';

export const translated = (key: string) => ({ type: 'TRANSLATION', key }) as const;

/**
 * Gives the first entry's value, or undefined when the place has no metadata or no such key.
 */
export const metadataOf = (place: TicketPlace, key: 'ticketDay' | 'gateOpenTime') =>
  place.metadata?.find(entry => entry.key === key)?.value;

export function priceLineOf({ pricingOnwards, platformFee }: TicketPlace): Line {
  const price = [pricingOnwards, translated(texts.Onwards)];
  if (pricingOnwards && !platformFee)
    return {
      textKey: texts.PriceOnwardsZeroPlatformFee,
      args: [...price, translated(texts.ZeroPlatformfee)],
    };
  if (!platformFee?.contents) return { textKey: texts.ZeroPlatformfee };
  // A fee with contents 5 and the tag Percentage reads "5%"; with another tag it reads "5".
  const fee = [
    `${platformFee.contents}${platformFee.tag === 'Percentage' ? '%' : ''}`,
    translated(texts.Platformfee),
  ];
  return pricingOnwards
    ? { textKey: texts.PriceOnwardsPlatformFee, args: [...price, ...fee] }
    : { textKey: texts.PlatformFeeAmount, args: fee };
}

export function timingLineOf(place: TicketPlace): Line {
  const [opens, closes] = [place.openTimings, place.closeTimings].map(convertUTCToISTAnd12HourFormat);
  // Drops empty parts first, so a missing day or time leaves no stray separator. A recurring place
  // with the day "Daily" but no times reads just "Daily".
  const joined = (...parts: (string | undefined)[]) => ({
    textWithoutTranslation: parts.filter(Boolean).join(SEPARATOR),
  });
  if (place.isRecurring)
    return joined(metadataOf(place, 'ticketDay'), [opens, closes].filter(Boolean).join(' - '));
  if (place.startDate) return joined(place.startDate, opens);
  return { textKey: texts.StartingSoonBullet, args: [translated(texts.StartingSoon), opens] };
}
