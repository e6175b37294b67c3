/*
 * Races a lazily loaded screen against a sibling that keeps rerendering itself, and compares them
 * through a count that both share.
 */
import { useEffect, useState } from 'react';
import { create } from 'react-test-renderer';
import { lazyScreen } from './lazy-screen';

const PIECES = 40;
let drawn = 0;
let tellShown: (piecesBefore: number) => void;

/** Each piece brings the next one. */
function Home() {
  const [pieces, setPieces] = useState(0);
  useEffect(() => {
    drawn = pieces;
    if (pieces < PIECES) setPieces(pieces + 1);
  }, [pieces]);
  return null;
}

function SafetyTools() {
  useEffect(() => tellShown(drawn), []);
  return null;
}
const SafetyTab = lazyScreen(async () => SafetyTools);

test('a screen shows as soon as its code is there, also while another one is still being drawn', async () => {
  // `act` would wait until all is drawn.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  const shown = new Promise<number>(resolve => {
    tellShown = resolve;
  });
  create(
    <>
      <Home />
      <SafetyTab />
    </>,
  );
  // A count of 40 would mean that the screen came only after Home's last piece, as it does when
  // React waits until it is idle.
  expect(await shown).toBeLessThan(PIECES);
});
