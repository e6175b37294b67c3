import type { TabName } from '../../remote-defaults/screens/tab-screens';

/** What the edition is, in all its cities. Only the built-in record says so: ask `traitOf`. */
export const traits = {
  /** The language that the rider has chosen on this device wins over the profile's. */
  keepsChosenLanguage: false,
  /** The city whose languages are offered everywhere, in place of each city's own. */
  languagesOfCity: undefined as string | undefined,
  /** The tabs in every city, in place of each city's own. */
  tabs: undefined as readonly TabName[] | undefined,
  /** An invoice shows most charges as a part of the base fare. */
  foldsChargesIntoBaseFare: false,
  /** The metro gives a party one code, which opens the gate once. */
  partySharesMetroCode: false,
  /**
   * Whether an offer without steps of its own is the edition's usual one, for a
   * ticket that is paid with a UPI app.
   */
  hasUsualOfferSteps: false,
  /**
   * A ticket shows the code of its bus beside its own. Elsewhere it has a code for each
   * ride, with arrows between them.
   */
  ticketShowsBusCode: true,
  /** The payment page shows a trip's fare with it. */
  paymentPageShowsFare: false,
  /** A leaf marks the metro as the green choice. */
  metroHasLeaf: false,
  /**
   * The code that brings friends the app has the rider's city and the edition's
   * logo, unless others are named.
   */
  invitation: { city: '', logo: '' },
};
