import type { DrawnPictureName } from '@/design/pictures/drawn-picture-names';
import type { ExpandedOption } from '../pricing/pricing-item';
import type { ChooseRideAction } from './choose-ride-action';

/** One ride option as either design draws it. Plain data, so that two can be compared. */
export interface EstimateCard {
  key: string;
  /** The options that a press on it chooses. */
  itemIds: readonly string[];
  title: string;
  agencyName?: string;
  /** The title with the agency. */
  name: string;
  description: string;
  /** "3 min away", else the description. */
  detail: string;
  picture: DrawnPictureName;
  /** The backend's picture, where the app has no drawing of that name. */
  pictureUrl?: string;
  seats: number;
  /** Pieces of luggage. */
  luggage?: number;
  fare: string;
  /** The fare without its discount, offer or walk. */
  fareBefore?: string;
  isSelected: boolean;
  canBeBooked: boolean;
  hasRateCard: boolean;
  isWomenDriverTier: boolean;
  /** On a chosen card that stands for several ambulances: those, and the one that is picked. */
  choices?: { options: readonly ExpandedOption[]; pickedId?: string };
}

export interface EstimateCardProps {
  card: EstimateCard;
  index: number;
  /** The screen is narrow or the list's fares are long, so picture and fare leave room for the name. */
  isTight: boolean;
  onAction(action: ChooseRideAction): void;
}

/** With less room beside the picture, as on an enlarged page, the fare stands below the name. */
export const LEAST_NAME_WIDTH = 64;

/** Whether two cards look the same. Each answer makes new card objects, but only changed ones are drawn. */
export const isSameCard = (a: EstimateCardProps, b: EstimateCardProps) =>
  a.onAction === b.onAction &&
  a.index === b.index &&
  a.isTight === b.isTight &&
  JSON.stringify(a.card) === JSON.stringify(b.card);

/** A press chooses the card, and on the chosen one opens its rate card. */
export const pressOn = ({ isSelected, hasRateCard, itemIds }: EstimateCard): ChooseRideAction =>
  isSelected && hasRateCard ? { type: 'RATE_CARD_CLICKED' } : { type: 'OPTIONS_CHOSEN', ids: itemIds };
