import { type ComponentType, lazy, Suspense } from 'react';

type Views = typeof import('./views');
type PropsOf<Name extends keyof Views> = Views[Name] extends ComponentType<infer Props> ? Props : never;

/**
 * A view whose code is loaded when it is first drawn, so that the entry can
 * name it without bringing it along.
 */
export function onFirstUse<Name extends keyof Views>(name: Name) {
  // React remembers a failed load for good. A new try, once there is a connection, needs a new component.
  const create = (): ComponentType<object> =>
    lazy(async () => {
      try {
        return { default: (await import('./views'))[name] as ComponentType<object> };
      } catch (error) {
        view.Content = create();
        throw error;
      }
    });
  const view = { Content: create() };
  return (props: PropsOf<Name> & object) => (
    <Suspense fallback={null}>
      <view.Content {...props} />
    </Suspense>
  );
}
