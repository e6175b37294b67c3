/*
 * Checks how modes are classified and worded and how line colours get their names, mostly by
 * tables of inputs with exact results. The mode mapping depends on the edition in force, which one
 * test changes and restores.
 */
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { getTicketTypeText, getTransitModesSentence } from '../spare/mode-sentences';
import { getLineColorHex, getMetroLineColorName } from './line-colors';
import { metroLineName } from './line-names';
import { checkTaxiLeg, mapModeToTransitType } from './modes';

// "Auto or Bike" holds both words and gives auto because that is looked for first. Ferry matches
// no mode and falls back to bus.
test.each([
  ['Subway', undefined, 'train'],
  ['Metro', undefined, 'metro'],
  ['Taxi', undefined, 'auto'],
  ['Taxi', 'Auto or Bike', 'auto'],
  ['Taxi', 'Bike Taxi', 'bike'],
  ['Taxi', 'Sedan', 'taxi'],
  ['Ferry', undefined, 'bus'],
])('%s of the tier %s is drawn as %s', (mode, tier, type) => {
  expect(mapModeToTransitType(mode, tier)).toBe(type);
});

test('outside of India, a ride whose vehicle is still open is no auto', () => {
  dispatch(sessionActions.setAppName('corvane'));
  const types = [undefined, 'Comfort'].map(tier => mapModeToTransitType('Taxi', tier));
  // Set back before the expectation, so that a failure here can't leave the other edition in force
  // for later tests.
  dispatch(sessionActions.setAppName('velkaRombu'));
  expect(types).toEqual(['taxi', 'taxi']);
});

test('hailed vehicles are taxi legs, a walk only on request', () => {
  const modes = ['AUTO', 'BIKE', 'TAXI', 'WALK', 'BUS'] as const;
  expect(modes.filter(mode => checkTaxiLeg(mode))).toEqual(['AUTO', 'BIKE', 'TAXI']);
  expect(modes.filter(mode => !checkTaxiLeg(mode, true))).toEqual(['BUS']);
});

test.each([
  [['Walk'], '', ''],
  [['Subway', 'Taxi'], 'local train', 'Subway tickets'],
  [['Walk', 'Metro', 'Bus', 'Metro'], 'metro and bus', 'Combo tickets'],
  [['Bus', 'Metro', undefined, 'Ferry'], 'bus, metro and Ferry', 'tickets'],
])('the modes %j in words', (modes, sentence, tickets) => {
  expect(getTransitModesSentence(modes)).toBe(sentence);
  expect(getTicketTypeText(modes, 3)).toBe(tickets);
});

test('a hex colour goes before a name, and a name before the fallback', () => {
  expect(getLineColorHex('green', '8C2877')).toBe('#8C2877');
  expect(getLineColorHex('teal', ' Purple ')).toBe('#8C2877');
  // An inherited property name of plain objects must count as an unknown colour, which the lookup
  // in a Map ensures.
  expect(getLineColorHex('constructor', undefined, '#000')).toBe('#000');
});

// #804000 and #FF8000 both have a hue near 30 degrees; the darker one, with red at 0.5, becomes
// Brown. #FF0020 lies at 352.5, past the last limit of 345, and wraps round to Red.
test.each([
  [' Aqua ', 'Aqua'],
  ['#000', 'Black'],
  ['#EEEEEE', 'White'],
  ['#804000', 'Brown'],
  ['#FF8000', 'Orange'],
  ['#258834FF', 'Green'],
  ['#016ACD', 'Blue'],
  ['#FF0020', 'Red'],
  ['', undefined],
])('a line of the colour "%s" is called %s', (color, name) => {
  expect(getMetroLineColorName(color)).toBe(name);
});

test('a line has the same name however its colour is told', () => {
  // The hex has a hue of about 262, below Purple's limit of 290. "Purple Line" loses its last word
  // before the text adds it again.
  expect(['#6A3FB5', 'purple', 'Purple Line'].map(metroLineName)).toEqual(Array(3).fill('Purple Line'));
});
