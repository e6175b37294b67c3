/*
 * Sends offers through the whole path of a link: each case encodes an object, parses the text
 * again and compares what is left. A refused button costs the offer only its action, while a
 * missing title or button text costs the whole offer.
 */
import { parseOfferModalContent } from './offer-modal-content';

/**
 * `btoa` throws on characters above U+00FF such as ₹, so percent-encoding has to come first.
 */
const encode = (content: object) => btoa(encodeURIComponent(JSON.stringify(content)));
const offer = { title: 'A ticket for ₹1', buttonText: 'Go' };

// The refused UPI addresses name a payee in capitals, with an escaped letter (`p%61` is `pa`) or
// behind an escaped `&`. `%zz` can't be decoded, which counts as naming one.
test.each([
  ['openUrl', 'HTTPS://shop.example/a', true],
  ['openUrl', 'http://shop.example', false],
  ['openUrl', 'javascript:alert(1)', false],
  ['invokeUPI', 'upi://mandate?am=1&tr=pa', true],
  ['invokeUPI', 'upi://pay?pa=thief@bank', false],
  ['invokeUPI', 'upi://pay?am=1&PA=thief@bank', false],
  ['invokeUPI', 'upi://pay?p%61=thief@bank', false],
  ['invokeUPI', 'upi://pay?am=1%26pa=thief@bank', false],
  ['invokeUPI', 'upi://pay?%zz', false],
  ['callSomeone', 'https://shop.example', false],
])('a link’s button may do %s with %s: %s', (type, url, isKept) => {
  const content = parseOfferModalContent(encode({ ...offer, onButtonPress: { type, url } }));
  expect(content).toMatchObject(offer);
  expect(content?.onButtonPress).toEqual(isKept ? { type, url } : undefined);
});

test('an offer survives an address that its plus signs were put into as they are', () => {
  // A tilde gives a plus sign only as the third byte of a base64 group, so three title lengths
  // make sure that one lands there.
  const titles = ['~', 'a~', 'ab~'].map(title => ({ title, buttonText: 'Go' }));
  const links = titles.map(content => new URL(`https://app.example/u?offerModal=${encode(content)}`));
  expect(links.some(({ search }) => search.includes('+'))).toBe(true);
  const read = links.map(({ searchParams }) => parseOfferModalContent(searchParams.get('offerModal')));
  expect(read).toMatchObject(titles);
});

test('what is incomplete or garbled is no offer, and bad steps are left out', () => {
  const bad = [undefined, '', '%%%', btoa('{'), encode({ title: 'Only that' }), encode([offer])];
  expect(bad.map(parseOfferModalContent)).toEqual(bad.map(() => null));
  const steps = [
    { text: 'Register', type: 'dot' },
    { text: '', type: 'dot' },
    { text: 'No', type: 'star' },
  ];
  expect(parseOfferModalContent(encode({ ...offer, steps }))?.steps).toEqual(steps.slice(0, 1));
  expect(parseOfferModalContent(encode({ ...offer, steps: steps.slice(1) }))?.steps).toBeUndefined();
});
