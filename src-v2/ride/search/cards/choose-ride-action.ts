/** What the rider can do on the sheet with the ride options. */
export type ChooseRideAction =
  | { type: 'OPTIONS_CHOSEN'; ids: readonly string[] }
  | { type: 'RATE_CARD_CLICKED' }
  | { type: 'LEARN_MORE_CLICKED' }
  | { type: 'OFFER_APPLIED'; offerId: string }
  | { type: 'OFFER_REMOVED' }
  | { type: 'RETRY_CLICKED' }
  | { type: 'CHANGE_PICKUP_CLICKED' };
