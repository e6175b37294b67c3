export interface CardSheetError {
  /** "Canceled" when the rider closed the sheet. */
  code: string;
  message: string;
}
export interface CardSheetResult {
  error?: CardSheetError;
}

export interface CardSheetSetup {
  provider: {
    publishableKey: string;
    merchantIdentifier: string;
    threeDSecureParams: { backgroundColor: string; timeout: number };
  };
  sheet: {
    merchantDisplayName: string;
    customerId: string;
    customerEphemeralKeySecret: string;
    setupIntentClientSecret: string;
    allowsDelayedPaymentMethods: boolean;
    returnURL: string;
    style: 'alwaysLight';
    customFlow: false;
    defaultBillingDetails: { address: { country: string } };
  };
  /** For the browser, where the sheet around the card fields is the app's own. */
  frame: { title: string; save: string; cancel: string; buttonColor: string; buttonTextColor: string };
}

/** Stripe's sheet, in which the rider enters a card. The app never sees the card's number. */
export interface CardSheet {
  initPaymentSheet(setup: CardSheetSetup): Promise<CardSheetResult>;
  /** Resolves when the rider has left the sheet: without an error when a card was saved. */
  presentPaymentSheet(): Promise<CardSheetResult>;
  /** Only the mock backend’s sheet does. */
  offersTestCards?: boolean;
}
