import { Fragment, type ReactNode, Suspense, useEffect, useReducer } from 'react';

interface FreezeProps {
  freeze: boolean;
  children: ReactNode;
}

// A real promise would keep every listener that React adds at each retry.
// biome-ignore lint/suspicious/noThenProperty: React takes it for a promise that never settles
const never = { then() {} };

const TRIES = 50;
const renderers = new Set<() => void>();
let tries = 0;

/**
 * React retries suspended trees. When two are frozen one after the other, each retry triggers one of the
 * other tree, thousands in a second, until another component renders. So after `TRIES` retries,
 * `SomethingElse` does.
 */
function countTry() {
  tries++;
  if (tries === TRIES)
    setTimeout(() => {
      tries = 0;
      for (const render of renderers) render();
    }, 0);
}

function SomethingElse() {
  const [, render] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    renderers.add(render);
    return () => void renderers.delete(render);
  }, []);
  return null;
}

function Suspender({ freeze, children }: FreezeProps) {
  if (freeze) {
    countTry();
    throw never;
  }
  return <Fragment>{children}</Fragment>;
}

/**
 * Keeps a screen that is out of sight from rendering. On phones it stands in for the package `react-freeze`.
 */
export const Freeze = ({ freeze, children }: FreezeProps) => (
  <>
    <Suspense fallback={null}>
      <Suspender freeze={freeze}>{children}</Suspender>
    </Suspense>
    <SomethingElse />
  </>
);
