/*
 * Checks that spacing classes come out as start and end properties, whether they were written that
 * way or with left and right.
 */
import { tailwind } from './utility-classes';

test('spacing at the start and the end stands beside the other classes', () => {
  expect(tailwind.style('ps-2.5 pe-1 flex-row', 'me-4 items-center')).toEqual({
    paddingStart: 10,
    paddingEnd: 4,
    marginEnd: 16,
    flexDirection: 'row',
    alignItems: 'center',
  });
  expect(tailwind.style('absolute end-4 top-2 -ms-3')).toEqual({
    position: 'absolute',
    end: 16,
    top: 8,
    marginStart: -12,
  });
  // One step is 4, so -left-1 gives -4.
  expect(tailwind.style('absolute -left-1 inset-y-0 pr-2')).toEqual({
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: -4,
    paddingEnd: 8,
  });
});
