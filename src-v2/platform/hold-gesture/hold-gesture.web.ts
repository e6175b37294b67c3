import { type HoldGesture, twoFingers } from './two-fingers';

/** At a desk this key stands for the two fingers. It types nothing, and browsers leave it to the page. */
const KEY = 'F8';

export const holdGesture: HoldGesture = {
  rootProps: twoFingers.rootProps,
  listen(onChange) {
    const ending = new AbortController();
    const options = { signal: ending.signal, capture: true };
    addEventListener('keydown', ({ key, repeat }) => key === KEY && !repeat && onChange(true), options);
    addEventListener('keyup', ({ key }) => key === KEY && onChange(false), options);
    addEventListener('blur', () => onChange(false), { signal: ending.signal });
    const stop = twoFingers.listen(onChange);
    return () => {
      ending.abort();
      stop();
    };
  },
};
