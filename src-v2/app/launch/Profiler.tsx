import { type ReactNode, useLayoutEffect, useState } from 'react';
import { events } from '../analytics/telemetry/boot/boot-events';

/**
 * Tells how long the first render of a screen took. React's own profiler is silent
 * in the builds that riders get.
 */
export function Profiler({ componentName, children }: { componentName: string; children: ReactNode }) {
  const [start] = useState(() => performance.now());
  useLayoutEffect(
    () => events.markScreenRender(componentName, performance.now() - start),
    [componentName, start],
  );
  return children;
}
