/*
 * Checks how backend styling mixes with the defaults.
 */
import { resolveOfferStyle } from './offer-strip-style';

test('an offer is restyled field by field, and only for its own theme', () => {
  const metadata = {
    offerStyle: { light: { iconColor: 'red', borderRadius: 4, iconWidth: '30', titleColor: 7 } },
  };
  // The string '30' is no number and 7 is no colour text, so both keep their defaults. The chevron
  // follows the icon.
  expect(resolveOfferStyle(metadata, 'light')).toMatchObject({
    iconColor: 'red',
    chevronColor: 'red',
    borderRadius: 4,
    iconWidth: 26,
    titleColor: '#313131',
  });
  expect(resolveOfferStyle(metadata, 'dark')).toEqual(resolveOfferStyle([], 'dark'));
});
