/*
 * Decides whether an offer is worth showing and works out its look. Defaults exist per scheme, and
 * the backend's metadata can replace them one field at a time.
 */
import { fieldsOf } from '@/api/codec/decoder';
import type { CumulativeOfferResp } from '@/api/entities/money/combined-offers';

const sizes = { iconWidth: 26, iconHeight: 24, borderRadius: 16, titleFontSize: 13, subtitleFontSize: 11 };

const defaults = {
  light: {
    backgroundColor: '#F9F8FD',
    borderColor: '#F2EFFF',
    iconColor: '#8519FC',
    titleColor: '#313131',
    subtitleColor: '#656565',
    ...sizes,
  },
  dark: {
    backgroundColor: '#272727',
    borderColor: '#3A3A3C',
    iconColor: '#047AEA',
    titleColor: '#FFFFFF',
    subtitleColor: '#A0A0A0',
    ...sizes,
  },
};

/**
 * Needs at least one offer in the list and a title or description that isn't blank.
 */
export const shouldShowOffer = (
  offer: CumulativeOfferResp | null | undefined,
): offer is CumulativeOfferResp =>
  !!offer?.offerListResp.length && !!(offer.offerTitle.trim() || offer.offerDescription.trim());

const textIn = (value: unknown) => (typeof value === 'string' ? value : undefined);

/** The look of an offer's card. The backend may restyle it; a field of the wrong kind keeps its default. */
export function resolveOfferStyle(metadata: unknown, scheme: keyof typeof defaults) {
  const given = fieldsOf(fieldsOf(fieldsOf(metadata).offerStyle)[scheme]);
  // Walks the default fields, so unknown ones in the metadata are dropped. NaN and infinity fail
  // the number check, but zero and negative numbers pass.
  const style = Object.fromEntries(
    Object.entries(defaults[scheme]).map(([field, usual]) => {
      const fits =
        typeof usual === 'number' ? Number.isFinite(given[field]) : typeof given[field] === 'string';
      return [field, fits ? given[field] : usual];
    }),
  ) as typeof defaults.light;
  // The chevron falls back to the icon colour after restyling: a red icon alone gives a red
  // chevron too.
  return {
    ...style,
    chevronColor: textIn(given.chevronColor) ?? style.iconColor,
    iconUrl: textIn(given.iconUrl),
  };
}
