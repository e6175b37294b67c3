/** Names and text keys. A name that ends in "Key" holds the key of a translated text. */
export const textConfig = {
  appReadableName: 'Rombu',
  /** The package in the store. */
  appId: 'in.rombu.rider',
  currencySymbol: '₹',
  publicTransitText: 'Public Transit',
  homescreenFooterKey: 'HomescreenFooter_VelkaRombu',
  beOpenchooseOpenKey: 'beOpenchooseOpen_Default',
  corporateAddressDescriptionKey: 'CorporateAddressDescription_VelkaRombu',
  appDescriptionKey: 'appDescription_VelkaRombu',
  /** The label of a ride's start code. Without one, it is the translated "Start code". */
  rideOtpText: '',
};

export const languageTextConfig = { changeToModeText: 'ChangeMode', policeNumber: '112' };
