/*
 * Builds the sentences that screen readers speak for stop rows, ticket buttons and the search
 * field. Each builder trims its input and leaves out blank parts, so that no stray commas or gaps
 * are spoken. The translations come from a plain function rather than a hook, so these can be
 * called outside a component's render.
 */
import { getTranslationString as t } from '@/i18n/translate';
import { trackingTexts as texts } from '../tracking-texts';

/** Writes long words in capitals small, since they would be spelled out. Short ones may be abbreviations. */
const toSpokenPlaceName = (name = '') =>
  name
    .split(' ')
    .map(word =>
      word.length > 3 && word === word.toUpperCase() ? word.charAt(0) + word.slice(1).toLowerCase() : word,
    )
    .join(' ');

/**
 * "MG ROAD" is spoken as "MG Road": two letters stay in capitals, four are made small. Missing or
 * blank parts vanish together with their comma.
 */
export const buildStopRowLabel = ({
  stopName,
  sectionTitle,
  time,
}: {
  stopName?: string;
  sectionTitle?: string;
  time?: string;
}) => [sectionTitle?.trim(), toSpokenPlaceName(stopName).trim(), time?.trim()].filter(Boolean).join(', ');

const buildBusHeaderRouteName = (routeName = '', serviceTier = '') =>
  [routeName.trim() && t(texts.BusNumberNamed, [routeName.trim()]), serviceTier.trim()]
    .filter(Boolean)
    .join(' ');

interface HeaderAction {
  action: 'buy' | 'show' | 'switch';
  routeName?: string;
  serviceTier?: string;
  switchTarget?: string;
}

export function buildBusHeaderActionHint({
  action,
  routeName,
  serviceTier,
  switchTarget = '',
}: HeaderAction) {
  // Returns before a route name is built, since switching uses only `switchTarget`.
  if (action === 'switch') return t(texts.DoubleTapToSwitchTo, [switchTarget]).trim();
  const name = buildBusHeaderRouteName(routeName, serviceTier);
  // A service tier alone is enough for a name; the general hint is used only when route and tier
  // are both blank.
  if (action === 'buy')
    return name ? t(texts.DoubleTapToBuyTicketFor, [name]) : t(texts.DoubleTapToBuyTicket);
  return name ? t(texts.DoubleTapToShowTicketFor, [name]) : t(texts.DoubleTapToShowTicket);
}

export const buildSearchDestinationLabel = (destination = '') =>
  destination.trim() ? t(texts.BusesToUnavailable, [destination.trim()]) : t(texts.BusesUnavailable);

export const buildSearchDestinationHint = () => t(texts.DoubleTapForNewDestination);
