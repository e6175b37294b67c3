/*
 * Checks the order in which a `SharedRef` answers when several mounted components fill it through
 * `useHolderOf`.
 */
import { render } from '@testing-library/react-native';
import { SharedRef, useHolderOf } from './shared-ref';

const Holder = ({ shared, name }: { shared: SharedRef<string>; name: string }) => {
  const holder = useHolderOf<string>(shared);
  // Sets the reference as soon as it is mounted, as a sheet's handle does.
  return <Fill holder={holder} name={name} />;
};
/**
 * Writes while rendering, so the value is there before the layout effect of `Holder` adds its
 * holder to the shared reference.
 */
const Fill = ({ holder, name }: { holder: { current: string | null }; name: string }) => {
  holder.current = name;
  return null;
};

test('of a screen that is stacked twice, the upper one answers, and after it the lower one', () => {
  const shared = new SharedRef<string>();
  expect(shared.current).toBeNull();

  const stack = (...names: string[]) => (
    <>
      {names.map(name => (
        <Holder key={name} shared={shared} name={name} />
      ))}
    </>
  );
  const { rerender } = render(stack('lower'));
  // The keys keep `lower` mounted, so its holder stays first in the list and `upper` is added
  // behind it.
  rerender(stack('lower', 'upper'));
  expect(shared.current).toBe('upper');
  rerender(stack('lower'));
  expect(shared.current).toBe('lower');
  rerender(stack());
  expect(shared.current).toBeNull();
});
