/** Screen readers spell out words in capitals. Short ones are abbreviations, where that is right. */
const toSpokenPlaceName = (name = '') =>
  name
    .split(' ')
    .map(word =>
      word.length > 3 && word === word.toUpperCase() ? word.charAt(0) + word.slice(1).toLowerCase() : word,
    )
    .join(' ');

/**
 * Empty and blank parts are dropped before joining, so no stray comma is read out. A section
 * "From" with the stop "DOMLUR" and no time gives "From, Domlur".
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

/**
 * The route "335E" with the tier "AC" gives "bus number 335E AC". With both blank the result is an
 * empty string, which the caller tests for.
 */
const buildBusHeaderRouteName = (routeName = '', serviceTier = '') =>
  [routeName.trim() && `bus number ${routeName.trim()}`, serviceTier.trim()].filter(Boolean).join(' ');

interface HeaderAction {
  action: 'buy' | 'show' | 'switch';
  routeName?: string;
  serviceTier?: string;
  switchTarget?: string;
}

/**
 * Switching ignores the route name and tier, and the other two actions ignore switchTarget.
 */
function buildBusHeaderActionLabel({ action, routeName, serviceTier, switchTarget }: HeaderAction) {
  if (action === 'switch') return switchTarget ? `Switch to ${switchTarget}` : 'Switch bus';
  const verb = action === 'buy' ? 'Buy ticket' : 'Show ticket';
  const name = buildBusHeaderRouteName(routeName, serviceTier);
  return name ? `${verb} for ${name}` : verb;
}

/**
 * Lowers only the first letter of the label, so "Buy ticket for bus number 335E" keeps its capital
 * E in "Double tap to buy ticket for bus number 335E".
 */
export function buildBusHeaderActionHint(header: HeaderAction) {
  if (header.action === 'switch') return `Double tap to switch to ${header.switchTarget ?? ''}`.trim();
  const label = buildBusHeaderActionLabel(header);
  return `Double tap to ${label.charAt(0).toLowerCase()}${label.slice(1)}`;
}

export const buildSearchDestinationLabel = (destination = '') =>
  destination.trim()
    ? `${destination.trim()} destination buses are currently unavailable`
    : 'Buses are currently unavailable';

export const buildSearchDestinationHint = () => 'Double tap to search for new destination';
