/*
 * Renders a hook twice and expects the very same `run` function, by identity, after the second
 * render.
 */
import { renderHook } from '@testing-library/react-native/pure';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';

test('tests see what React Compiler keeps from one render to the next, as riders do', () => {
  const { result, rerender } = renderHook(useOneAtATime);
  const { run } = result.current;
  rerender({});
  expect(result.current.run).toBe(run);
});
