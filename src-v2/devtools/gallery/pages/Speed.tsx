/*
 * Times the mounting of 1000 texts of the app against 1000 plain ones and shows the ratio. A press
 * starts `measure`, which takes the two kinds in turn for 30 rounds. For each sample `timeOf` sets
 * the kind to draw and waits on a promise, which `Drawn` resolves from its layout effect; then it
 * empties the view again.
 */
import { type ReactNode, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { Text as KitText, View } from 'react-native';
import { Button } from '@/design/button/Button';
import { textStyles } from '@/design/styling/typography';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { Specimens } from '../Specimens';

const LABEL = 'Log out';
const COUNT = 1000;
const RUNS = 30;
const numbers = Array.from({ length: COUNT }, (_, index) => index);
const grey = tailwind.style('text-neutral700');

/** The same line drawn by the kit's text and by the app's. */
const kinds = {
  plain: () =>
    numbers.map(n => (
      <KitText key={n} style={[textStyles.body, grey]}>
        {LABEL}
      </KitText>
    )),
  app: () => numbers.map(n => <Text key={n} textKey="Logout" type="body" style={grey} />),
};
type Kind = keyof typeof kinds;

function Drawn({ onDrawn, children }: { onDrawn: () => void; children: ReactNode }) {
  const tell = useEffectEvent(onDrawn);
  // A layout effect runs once the children are rendered and committed, so the time covers that
  // work and not the painting after it.
  useLayoutEffect(() => tell(), []);
  return children;
}

/** What one run takes when nothing disturbs it. */
const undisturbed = (times: number[]) => times.sort((a, b) => a - b)[Math.floor(RUNS / 10)] ?? Number.NaN;

/** Measures what the app's text costs over a plain one. */
export function Speed() {
  const [shown, setShown] = useState<Kind>();
  const [result, setResult] = useState<number>();
  // Holds the resolver of the sample in progress. Being a ref, it can change without causing a
  // render inside the timed stretch.
  const onDrawn = useRef(() => undefined as void);

  const timeOf = async (kind: Kind) => {
    const start = performance.now();
    await new Promise<void>(resolve => {
      onDrawn.current = resolve;
      setShown(kind);
    });
    const time = performance.now() - start;
    // Emptying the view makes the next sample mount from nothing, and the pause of 20 ms gives the
    // removal time to finish before the clock starts again.
    setShown(undefined);
    await new Promise(resolve => setTimeout(resolve, 20));
    return time;
  };
  const measure = async () => {
    const times: Record<Kind, number[]> = { plain: [], app: [] };
    for (let run = 0; run < RUNS; run++) {
      for (const kind of ['plain', 'app'] as const) times[kind].push(await timeOf(kind));
    }
    // Of 30 sorted times, the one at index floor(30 / 10) = 3, the fourth fastest, stands for its
    // kind. With 60 ms for the app and 40 ms for plain text, the page shows 1.50.
    setResult(undisturbed(times.app) / undisturbed(times.plain));
  };

  return (
    <Specimens title={`${COUNT} texts of the app against ${COUNT} plain ones`}>
      <Button text="Measure" testID="measure-texts" onPress={measure} />
      {result !== undefined && (
        <Text textWithoutTranslation={result.toFixed(2)} testID="text-ratio" type="title" />
      )}
      <View style={{ height: 0, overflow: 'hidden' }}>
        {shown && (
          <Drawn key={shown} onDrawn={() => onDrawn.current()}>
            {kinds[shown]()}
          </Drawn>
        )}
      </View>
    </Specimens>
  );
}
