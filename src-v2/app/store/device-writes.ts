import type { Middleware, UnknownAction } from '@reduxjs/toolkit';

interface Matcher<A> {
  match(action: unknown): action is A;
}
type Write = (action: UnknownAction) => void;

const writes: Write[] = [];

/** Writes to the device that belong to a state change. They are done before anyone sees the new state. */
export function onAction<A>({ match }: Matcher<A>, write: (action: A) => void) {
  writes.push(action => {
    if (match(action)) write(action);
  });
}

export const beforeReducers: Middleware = () => next => action => {
  for (const write of writes) write(action as UnknownAction);
  return next(action);
};
