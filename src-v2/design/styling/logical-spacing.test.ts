import { tailwind } from './utility-classes';

test('spacing at the start and the end stands beside the other classes', () => {
  expect(tailwind.style('ps-2.5 pe-1 flex-row', 'me-4 items-center')).toEqual({
    paddingStart: 10,
    paddingEnd: 4,
    marginEnd: 16,
    flexDirection: 'row',
    alignItems: 'center',
  });
});
