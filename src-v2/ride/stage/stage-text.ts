import { getWaitingTime } from '@/app/time/waiting-time';
import { formatNumber, getLocale, isInEnglish } from '@/i18n/formats/numbers';
import { getTranslationString } from '@/i18n/translate';
import { getExpiryTime, HURRY_MINUTES } from './code-expiry';
import type { RideStatus } from './ride-status';
import { ORDINAL, RATE, stageTable } from './stage-table';

const ordinals = ['1st', '2nd', '3rd'];

/**
 * English and Dutch texts hold "1st" and "1e", those of other languages count stops with the plain number.
 */
function ordinalOf(stopIndex = 0) {
  const number = stopIndex + 1;
  if (isInEnglish()) return ordinals[stopIndex] ?? `${number}th`;
  return getLocale().startsWith('nl') ? `${number}e` : formatNumber(number);
}

/** What a stage is called: "Driver has arrived". */
export const buildDynamicIslandText = (stage: RideStatus, getRate: () => string, stopIndex?: number) =>
  stageTable[stage].title
    .map(part => {
      if (part === RATE) return getRate();
      return part === ORDINAL ? ordinalOf(stopIndex) : getTranslationString(part);
    })
    .join(' ');

interface DisplayIcon {
  displayIconValue: string;
  displayIconUnit: '' | 'km' | 'meter' | 'mins';
  displayIconColor: string;
  lottieUrl: string;
  /** There is no figure to show: the animation stands in its place. */
  isLottie: boolean;
}

/** What the figures are made of. Distances are in metres, times as the backend gives them. */
interface StageFacts {
  distanceMoved?: number;
  pickupDistance?: number;
  driverArrivalTime?: string;
  codeStart?: string;
  stopWaitingStart?: string;
}

const WARNING = '#FF8B61';

const distanceFigure = (metres = 0) =>
  metres > 1000
    ? { displayIconValue: formatNumber(metres / 1000, 1), displayIconUnit: 'km' as const }
    : { displayIconValue: String(Math.round(metres)), displayIconUnit: 'meter' as const };

const timeFigure = (displayIconValue: string) => ({ displayIconValue, displayIconUnit: 'mins' as const });

function figureOf(stage: RideStatus, facts: StageFacts): Partial<DisplayIcon> | undefined {
  switch (stageTable[stage].figure) {
    case 'roadAhead':
      return facts.distanceMoved ? distanceFigure(facts.distanceMoved) : undefined;
    case 'roadToPickup':
      return facts.pickupDistance ? distanceFigure(facts.pickupDistance) : undefined;
    case 'waitAtPickup':
      return facts.driverArrivalTime ? timeFigure(getWaitingTime(facts.driverArrivalTime)) : undefined;
    case 'waitAtStop':
      return facts.stopWaitingStart ? timeFigure(getWaitingTime(facts.stopWaitingStart)) : undefined;
    case 'codeTimeLeft': {
      if (!facts.codeStart) return undefined;
      const { text, minutes } = getExpiryTime(facts.codeStart);
      return { ...timeFigure(text), ...(minutes < HURRY_MINUTES && { displayIconColor: WARNING }) };
    }
    default:
      return undefined;
  }
}

/** The figure of a stage, or the animation that stands in its place. */
export function getDisplayIconData(
  { APP_THEME_COLOR }: { APP_THEME_COLOR: string },
  stage: RideStatus,
  facts: StageFacts,
): DisplayIcon {
  const figure = figureOf(stage, facts);
  return {
    displayIconValue: '',
    displayIconUnit: '',
    displayIconColor: APP_THEME_COLOR,
    lottieUrl: stageTable[stage].animation,
    isLottie: !figure,
    ...figure,
  };
}
