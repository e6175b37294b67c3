import { Profiler, useLayoutEffect, useState } from 'react';
import { create } from 'react-test-renderer';
import { Freeze } from './Freeze';

const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));

const freezers: (() => void)[] = [];

/** A screen that freezes the next one as soon as it is frozen itself. */
function Screen({ at }: { at: number }) {
  const [isFrozen, setFrozen] = useState(false);
  useLayoutEffect(() => {
    freezers[at] = () => setFrozen(true);
    if (isFrozen) freezers[at + 1]?.();
  }, [isFrozen, at]);
  return <Freeze freeze={isFrozen}>{null}</Freeze>;
}

test('screens that freeze one after the other come to rest', async () => {
  // Inside `act`, React would retry the frozen screens without end.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  let renders = 0;
  create(
    <Profiler id="screens" onRender={() => renders++}>
      {[0, 1, 2].map(at => (
        <Screen key={at} at={at} />
      ))}
    </Profiler>,
  );
  while (!freezers[0]) await wait(50);
  const atFirst = renders;
  freezers[0]();
  while (renders === atFirst) await wait(50);
  // Fails by the test's time limit when the screens go on rendering.
  for (let before = 0; before < renders; ) {
    before = renders;
    await wait(500);
  }
});
